using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Utils;

/// <summary>
/// Calls a handler every frame, for objects that aren't scene objects. Each dispatcher can have one handler.
/// </summary>
public class EnterFrame
{
    Dictionary<IEventDispatcher, OnBubbleEventHandler>? list = [];
    readonly List<IEventDispatcher> updates = [];
    readonly BubbleEvent bubbleEvent;

    public EnterFrame() => bubbleEvent = new(EVENT_KEY);

    /// <summary>
    /// The function that starts a routine on the scene object of the API, where it runs over several frames. Only set
    /// for the list of every frame, not for the late and fixed ones.
    /// </summary>
    public StartCoroutineDelegate? StartRoutine { get; set; }

    public StopCoroutineDelegate? StopRoutine { get; set; }

    public int Count => list?.Count ?? 0;

    public virtual int EVENT_KEY => DispatchEventDefine.ENTER_FRAME;

    public virtual bool Has(IEventDispatcher dispatcher) => list is not null && list.ContainsKey(dispatcher);

    /// <summary>Registers the function of a dispatcher. It replaces the dispatcher's earlier one.</summary>
    public virtual void Add(IEventDispatcher dispatcher, OnBubbleEventHandler function)
    {
        if (list is null)
            return;
        Remove(dispatcher);
        list.Add(dispatcher, function);
        dispatcher.AddEventListener(EVENT_KEY, function);
    }

    public virtual void Remove(IEventDispatcher dispatcher)
    {
        if (list is not null && list.Remove(dispatcher, out var function))
            dispatcher.RemoveEventListener(EVENT_KEY, function);
    }

    [SuppressMessage("Design", "CA1031", Justification = "One broken handler must not stop the others.")]
    public virtual void Update()
    {
        if (list is null)
            return;
        updates.Clear();
        foreach (var (dispatcher, _) in list)
            updates.Add(dispatcher);
        foreach (var dispatcher in updates)
        {
            try
            {
                dispatcher.DispatchEvent(bubbleEvent);
            }
            catch (Exception fault)
            {
                LogHelper.LogError(dispatcher, ": ", fault);
            }
        }
        updates.Clear();
    }

    /// <summary>Removes all functions for good. Nothing can be added afterwards.</summary>
    public virtual void Destroy()
    {
        list?.Clear();
        list = null;
    }
}

/// <summary>Calls a handler every frame, after the normal updates of all objects.</summary>
public sealed class LateEnterFrame : EnterFrame
{
    public override int EVENT_KEY => DispatchEventDefine.LATE_ENTER_FRAME;
}

/// <summary>Calls a handler at every fixed time step, which doesn't depend on the frame rate.</summary>
public sealed class FixedEnterFrame : EnterFrame
{
    public override int EVENT_KEY => DispatchEventDefine.FIXED_ENTER_FRAME;
}
