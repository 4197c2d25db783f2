// What is made in the colours of two teams. A corner tells by its alpha whose it is: a third for the one in the red corner,
// two thirds for the other; its own colour is how light that team's looks there.
uniform vec4 _RedVertexColor;
uniform vec4 _BlueVertexColor;

vec4 InTeamColors(vec4 colour) {
    float team = floor(colour.a * 3.0 + 0.5);
    if (team < 0.5 || team > 2.5) return colour;
    return vec4(colour.rgb * (team < 1.5 ? _RedVertexColor.rgb : _BlueVertexColor.rgb), 1.0);
}
