namespace Ordovan.GameLogic.Net;

/// <summary>The receiver of changes of one <see cref="GameView"/>, such as the list of the player's heroes.</summary>
public interface IDataView
{
    void on_create_view();
    void on_delete_view();
    void on_view_property();

    /// <summary>Called when an item has arrived in a slot of the <see cref="GameView"/>.</summary>
    void on_view_add(int obj_index);

    /// <summary>Called when an item was removed from its slot.</summary>
    void on_view_remove(int obj_index);

    /// <summary>Called once for an item, no matter how many of its properties changed.</summary>
    void on_view_object_property(int obj_index);
}

/// <summary>The distribution of each change of a <see cref="GameView"/> to the listeners for its number.</summary>
public sealed class ViewSystem
{
    // Positions of the values in a server message.
    const int ViewAt = 0;
    const int SlotAt = 1;

    readonly Dictionary<int, HandlerList<IDataView>> mViews = [];
    readonly (int Code, Action<IDataView, VarStore> Call)[] codes;
    Action? mViewFinished;

    /// <summary>
    /// Whether items of any <see cref="GameView"/> have arrived since the last call of <see
    /// cref="SetCreateViewFinished"/>.
    /// </summary>
    public bool Finished { get; private set; }

    public ViewSystem() =>
        codes = [
            (NetEventCode.on_create_view, (view, _) => view.on_create_view()),
            (NetEventCode.on_delete_view, (view, _) => view.on_delete_view()),
            (NetEventCode.on_view_property, (view, _) => view.on_view_property()),
            (NetEventCode.on_view_add, (view, args) => view.on_view_add(args.GetInt(SlotAt))),
            (NetEventCode.on_view_remove, (view, args) => view.on_view_remove(args.GetInt(SlotAt))),
            (NetEventCode.on_view_object_property, (view, args) => view.on_view_object_property(args.GetInt(SlotAt))),
        ];

    /// <summary>Adds a listener for a <see cref="GameView"/>, unless it is already registered.</summary>
    public void RegistViewCallback(int viewID, IDataView view)
    {
        if (!mViews.TryGetValue(viewID, out var list))
            mViews.Add(viewID, list = new());
        list.AddOnce(view);
    }

    public void UnRegistViewCallback(int viewID, IDataView view) => mViews.GetValueOrDefault(viewID)?.Remove(view);

    /// <summary>Removes all listeners.</summary>
    public void Clear() => mViews.Clear();

    /// <summary>Runs the action once, when the next item of any <see cref="GameView"/> arrives.</summary>
    public void SetCreateViewFinished(Action action)
    {
        mViewFinished = action;
        Finished = false;
    }

    /// <summary>Starts to receive the server's messages about each <see cref="GameView"/>.</summary>
    public void RegistCallback(NetHelper helper)
    {
        foreach (var (code, call) in codes)
            helper.RegistRecvCallBack(code, args =>
            {
                if (code is NetEventCode.on_create_view or NetEventCode.on_delete_view)
                    helper.Record.EmptyView(args.GetInt(ViewAt));
                // A new item can replace another one in the same slot, so also clear the records of the old item when
                // one is added.
                if (code is NetEventCode.on_view_add or NetEventCode.on_view_remove)
                    helper.Record.Empty(new(args.GetInt(ViewAt), args.GetInt(SlotAt)));
                mViews.GetValueOrDefault(args.GetInt(ViewAt))?.CallAll(view => call(view, args));
                if (code == NetEventCode.on_view_add)
                    ReportFirstItem();
            });
    }

    /// <summary>Stops receiving the server's messages about each <see cref="GameView"/>.</summary>
    public void UnRegistCallback(NetHelper helper)
    {
        foreach (var (code, _) in codes)
            helper.UnRegistRecvCallBack(code);
    }

    void ReportFirstItem()
    {
        if (Finished)
            return;
        Finished = true;
        var action = mViewFinished;
        mViewFinished = null;
        action?.Invoke();
    }
}
