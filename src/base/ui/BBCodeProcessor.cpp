/*
 * Queues requests to process label texts and runs a limited number of them in each late frame.
 * RequestToUpdate creates the component that works through the queue if there is none; ProcessAll
 * runs the queue without a limit. The limit is shared as well, and a new component resets it to
 * the default.
 */
#include "base/ui/BBCodeProcessor.h"

#include "base/core/Process.h"
#include "base/ui/Label.h"
#include "base/ui/UIRoot.h"

#include <deque>

namespace tolvex::ui {

namespace {

constexpr int LabelsProcessPerFrameCount = 3;

// The queue is shared by all labels and outlives the component that processes it.
struct Queue {
    std::deque<Question<bool>> globalUpdateChatElementQueue;
    Ref<BBCodeProcessor> processorInstance;
    int currentLabelsProcessPerFrameCount = LabelsProcessPerFrameCount;

    void Process(std::size_t most) {
        // Labels that are already up to date don't count.
        for (std::size_t done = 0; done < most && !globalUpdateChatElementQueue.empty();) {
            // Taken out before it runs, so that a nested ProcessAll can't run it a second time.
            const Question<bool> process = std::move(globalUpdateChatElementQueue.front());
            globalUpdateChatElementQueue.pop_front();
            if (process()) ++done;
        }
    }
};

Queue& TheQueue() {
    return Process::Get<Queue>();
}

}

void BBCodeProcessor::RequestToUpdate(Label& label, Question<bool> process) {
    Queue& queue = TheQueue();
    if (!queue.processorInstance) {
        const UIRoot* root = label.Root();
        // Without a UI root, the label's topmost object carries the component.
        SceneObject* object = root ? &root->Object() : label.Object().Root();
        queue.processorInstance = object->AddComponent<BBCodeProcessor>();
    }
    queue.globalUpdateChatElementQueue.push_back(std::move(process));
}

void BBCodeProcessor::ProcessAll() {
    // -1 becomes the largest size, so the loop ends when the queue is empty, including requests
    // added meanwhile.
    TheQueue().Process(static_cast<std::size_t>(-1));
}

void BBCodeProcessor::SetLabelsToProceedPerFrame(int count) {
    TheQueue().currentLabelsProcessPerFrameCount = count;
}

void BBCodeProcessor::ResetLabelsToProceedPerFrameCount() {
    TheQueue().currentLabelsProcessPerFrameCount = LabelsProcessPerFrameCount;
}

void BBCodeProcessor::Created() {
    ResetLabelsToProceedPerFrameCount();
}

void BBCodeProcessor::LateFrame() {
    const int count = TheQueue().currentLabelsProcessPerFrameCount;
    // Zero or less pauses the queue. The cast would turn a negative count into a huge limit.
    if (count > 0) TheQueue().Process(static_cast<std::size_t>(count));
}

}
