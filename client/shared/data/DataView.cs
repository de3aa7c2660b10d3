namespace Ordovan.GameLogic.Net;

/// <summary>
/// The kinds of changes in a <see cref="GameView"/>, a list of the server such as that of the player's heroes.
/// </summary>
public enum ViewMode
{
    /// <summary>The server has created the list.</summary>
    CREATE = 0,

    /// <summary>The server has removed the list.</summary>
    DELETAVIEW = 1,

    /// <summary>A property of the list itself has changed.</summary>
    PROPUPDATE = 2,

    /// <summary>An item was added, or an existing item was read.</summary>
    ADDVIEWOBJ = 3,

    /// <summary>An item was removed.</summary>
    REMOVEOBJ = 4,

    /// <summary>An item has changed.</summary>
    UPDATEVIEWOBJ = 5,
}

/// <summary>
/// Called when a list of the server has changed, such as that of the player's heroes. If an item was removed, item is
/// null. If the change is about the list itself, obj_index is -1 as well.
/// </summary>
public delegate void ViewFunction<T>(ViewMode mode, DataView<T> view, T? item, int obj_index)
    where T : class, new();

/// <summary>
/// A list of the server, such as that of the player's heroes, with one typed item per occupied slot. A changed item is
/// replaced by a new object, so don't keep references.
/// </summary>
public abstract class DataView<T> : IDataView
    where T : class, new()
{
    readonly DictionaryEx<int, T> m_data = new();
    readonly HandlerList<ViewFunction<T>> m_callbacks = new();

    public int ViewID { get; }

    /// <summary>The items by slot number, which starts at 1.</summary>
    public DictionaryEx<int, T> Data => m_data;

    protected DataView(int viewID)
    {
        ViewID = viewID;
        Helper.Net.View.RegistViewCallback(viewID, this);
    }

    protected GameView? mViewGame => Helper.Net.GetView(ViewID);

    /// <summary>
    /// Reads the current content of the server's list, reports each item to the listeners, and returns the number of
    /// slots.
    /// </summary>
    public int QueryData()
    {
        m_data.Clear();
        if (mViewGame is not { } view)
            return 0;
        foreach (var index in view.Items.Order().ToArray())
            on_view_add(index);
        return view.GetCapacity();
    }

    /// <summary>Adds a listener for changes, unless it is already registered.</summary>
    public void RegistCallback(ViewFunction<T> callback) => m_callbacks.AddOnce(callback);

    public void UnRegistCallback(ViewFunction<T> callback) => m_callbacks.Remove(callback);

    /// <summary>
    /// Starts to follow the server's list and reports each existing item. Can be called again after <see cref="End"/>.
    /// </summary>
    public void Begin(ViewFunction<T>? changed)
    {
        // The constructor does this too, but End undoes it.
        Helper.Net.View.RegistViewCallback(ViewID, this);
        if (changed != null)
            RegistCallback(changed);
        QueryData();
    }

    /// <summary>
    /// Stops following the server's list, removes its items here, and removes this listener. Other listeners stay
    /// registered.
    /// </summary>
    public void End(ViewFunction<T>? changed)
    {
        Helper.Net?.View.UnRegistViewCallback(ViewID, this);
        if (changed != null)
            UnRegistCallback(changed);
        Clear();
    }

    /// <summary>Removes all items without notifying the listeners.</summary>
    public virtual void Clear() => m_data.Clear();

    /// <summary>Fills a new item from the server's object.</summary>
    protected abstract void ReadItemData(T item, GameViewObj viewObj, int objIndex);

    /// <summary>Tells the listeners what has changed.</summary>
    protected void SendCallFunc(ViewMode mode, T? item = null, int obj_index = -1) =>
        m_callbacks.CallAll(callback => callback(mode, this, item, obj_index));

    public void on_create_view()
    {
        m_data.Clear();
        SendCallFunc(ViewMode.CREATE);
    }

    public void on_delete_view()
    {
        m_data.Clear();
        SendCallFunc(ViewMode.DELETAVIEW);
    }

    public void on_view_property() => SendCallFunc(ViewMode.PROPUPDATE);

    public void on_view_add(int obj_index)
    {
        if (ReadItem(obj_index) is { } item)
            SendCallFunc(ViewMode.ADDVIEWOBJ, item, obj_index);
    }

    public void on_view_remove(int obj_index)
    {
        if (m_data.Remove(obj_index))
            SendCallFunc(ViewMode.REMOVEOBJ, item: null, obj_index);
    }

    public void on_view_object_property(int obj_index)
    {
        if (m_data.ContainsKey(obj_index) && ReadItem(obj_index) is { } item)
            SendCallFunc(ViewMode.UPDATEVIEWOBJ, item, obj_index);
    }

    T? ReadItem(int obj_index)
    {
        if (mViewGame?.GetViewObj(obj_index) is not { } viewObj)
            return null;
        var item = new T();
        ReadItemData(item, viewObj, obj_index);
        m_data[obj_index] = item;
        return item;
    }

    // ---------- not in use

    /// <summary>Removes all items and listeners, and stops following the server's list.</summary>
    public virtual void Destory()
    {
        m_callbacks.Clear();
        m_data.Clear();
        Helper.Net.View.UnRegistViewCallback(ViewID, this);
    }
}
