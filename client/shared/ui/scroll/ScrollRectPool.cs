namespace VexaEngine.UI.Extends;

/// <summary>How many cells a pool adds when it is almost empty.</summary>
public enum PoolInflationType
{
    /// <summary>The pool adds one cell.</summary>
    INCREMENT,

    /// <summary>The pool doubles the number of its cells.</summary>
    DOUBLE,
}

/// <summary>The component that stores on a cell to which pool it belongs.</summary>
public sealed class PoolObject : Component
{
    [Saved]
    public string PoolName { get; set; } = "";
}

/// <summary>
/// The unused cells of a list. The pool lies outside of the screen instead of being inactive, because an inactive pool
/// would never fill itself.
/// </summary>
public sealed class ScrollRectPool : CanvasPart
{
    /// <summary>
    /// The pool grows when it has fewer unused cells than this: one to hand out, and one in reserve.
    /// </summary>
    const int MinSpareCells = 2;

    /// <summary>The vertical position of the pool, far outside of the screen.</summary>
    const float HiddenPositionY = -9999;

    readonly Stack<PoolObject> availableObjStack = [];

    /// <summary>The inactive parent of new cells, so that they don't become active while they are created.</summary>
    SceneObject? copyParent;
    int objectsInUse;

    /// <summary>The template of the cells, if the layout sets one.</summary>
    [Saved]
    public SceneObject? poolObjectPrefab { get; set; }

    /// <summary>The name of the pool. It is also the path of the template if the layout doesn't set one.</summary>
    [Saved]
    public string PoolName { get; set; } = "";

    [Saved]
    public PoolInflationType inflationType { get; set; } = PoolInflationType.INCREMENT;

    /// <summary>
    /// Not in use: the time at which the last cell was taken from the pool, or the pool was created.
    /// </summary>
    public float lastUsedTime { get; private set; } = -1;

    /// <summary>The template of the cells. If the layout doesn't set one, it is loaded by the pool's name.</summary>
    public SceneObject? Template =>
        poolObjectPrefab ??=
            PoolName == "" ? null : DelegateProxy.Instance.OnLoadAsset(ResourceDefine.UIPath + PoolName) as SceneObject;

    /// <summary>The number of cells that were taken from the pool and haven't been returned.</summary>
    public int InUse => objectsInUse;

    /// <summary>
    /// Takes a cell from the pool, which grows when it is almost empty. Returns null if it has no cells.
    /// </summary>
    /// <param name="autoActive">Whether to activate the cell.</param>
    public SceneObject? NextAvailableObject(bool autoActive)
    {
        lastUsedTime = Time.Now;
        if (availableObjStack.Count < MinSpareCells)
            populatePool(
                inflationType == PoolInflationType.INCREMENT ? 1 : availableObjStack.Count + Math.Max(0, objectsInUse)
            );
        if (!availableObjStack.TryPop(out var next))
            return null;
        objectsInUse++;
        if (autoActive)
            next.Owner.SetActive(true);
        return next.Owner;
    }

    /// <summary>Returns a cell to the pool. Cells of other pools are rejected.</summary>
    public void ReturnObjectToPool(PoolObject? po)
    {
        if (po is null)
            return;
        if (po.PoolName != PoolName)
        {
            LogHelper.LogError($"Trying to add object to incorrect pool {po.PoolName} {PoolName}");
            return;
        }
        if (po.Owner.Get<CanvasGroup>() is { } group)
            group.TakesTouches = true;
        objectsInUse--;
        AddObjectToPool(po, setParent: true);
    }

    /// <summary>Deactivates a cell and adds it to the unused ones.</summary>
    /// <param name="setParent">Whether to move the cell below the pool's own object.</param>
    public void AddObjectToPool(PoolObject? po, bool setParent)
    {
        if (po is null)
            return;
        po.Owner.SetActive(false);
        if (setParent)
            po.Transform.SetParent(Transform, keepWorld: false);
        if (Contains(po))
            return;
        po.Owner.Name = PoolName;
        availableObjStack.Push(po);
    }

    /// <summary>Adds this many cells. Does nothing when the pool is empty.</summary>
    public void populatePool(int initialCount)
    {
        if (availableObjStack.Count == 0)
            return;
        for (; initialCount > 0; initialCount--)
            AddObjectToPool(CreateCell(), setParent: false);
    }

    public bool Contains(PoolObject po) => availableObjStack.Contains(po);

    protected override void WhenCreated()
    {
        lastUsedTime = Time.Now;
        if (PoolName == "" || Template is null)
            return;
        Transform.LocalPosition = new(0, HiddenPositionY, 0);
        AddObjectToPool(CreateCell(), setParent: false);
        populatePool(initialCount: 1);
    }

    /// <summary>
    /// Creates an inactive cell. It is always copied from the template, because a used cell still has its old content.
    /// </summary>
    PoolObject CreateCell()
    {
        if (copyParent is not { Alive: true })
        {
            copyParent = new SceneObject("Bed", Transform);
            copyParent.SetActive(false);
        }
        var copy = EngineObject.Copy(Template!, copyParent.Transform);
        copy.SetActive(false);
        copy.Transform.SetParent(Transform, keepWorld: false);
        var poolObject = copy.Get<PoolObject>() ?? copy.Add<PoolObject>();
        poolObject.PoolName = PoolName;
        return poolObject;
    }

    // ---------- not in use

    /// <summary>The number of unused cells.</summary>
    public int Available => availableObjStack.Count;

    /// <summary>Forgets the unused cells, but doesn't destroy their objects.</summary>
    public void Destroy() => availableObjStack.Clear();
}
