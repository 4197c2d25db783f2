// Applies the colors of two teams. The alpha value of a vertex selects the team: a third for the red corner, two thirds
// for the blue one; the vertex color is the brightness of the team's color.
uniform vec4 _RedVertexColor;
uniform vec4 _BlueVertexColor;

vec4 InTeamColors(vec4 colour) {
    float team = floor(colour.a * 3.0 + 0.5);
    if (team < 0.5 || team > 2.5) return colour;
    return vec4(colour.rgb * (team < 1.5 ? _RedVertexColor.rgb : _BlueVertexColor.rgb), 1.0);
}
