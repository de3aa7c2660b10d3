using System.Collections;

namespace VexaEngine.UI.Extends;

/// <summary>
/// A list of any length. Only the cells that cover its window exist; they go from one end to the other as the list moves, and
/// each shows one entry of a data list that belongs to the caller. Events of the cells reach whoever listens here.
/// </summary>
public abstract partial class LoopScrollRect : ScrollView, IEventDispatcher
{
    protected readonly EventDispatcher m_EventDispatcher = new();
    IList? objectsToFill;
    Vector2[]? mItemSizeArr;
    /// <summary>Its data changed while it was hidden.</summary>
    bool missed;
    /// <summary>Where it was sent while it was hidden.</summary>
    int? awaited;

    [Saved] public ScrollRectPool? PrefabPool { get; set; }
    public Type? ScrollCellClass { get; private set; }

    public IList? ObjectData => objectsToFill;
    public int totalCount { get; private set; }
    /// <summary>Entries from here on have a cell ...</summary>
    public int itemTypeStart { get; private set; }
    /// <summary>... up to this one, which has none.</summary>
    public int itemTypeEnd { get; private set; }
    /// <summary>Marked when its cell next gets its data.</summary>
    public int SelectedIndex { get; set; } = -1;
    /// <summary>After each cell that got its data or went.</summary>
    public Signal onFillChangedEvent { get; } = new();

    public CanvasRect? SelectedTransform
    {
        get
        {
            for (var i = 0; i < LiveCells; i++)
                if (CellOn(Content![i]) is { Selected: true }) return (CanvasRect)Content[i];
            return null;
        }
    }

    /// <summary>Before the first filling.</summary>
    public void SetCellClass<T>() where T : ScrollCellBase => ScrollCellClass = typeof(T);

    // ---------- data

    /// <summary>Shows these. The list stays where the player has moved it, unless it became longer or shorter.</summary>
    public void Renew(IList values)
    {
        var known = totalCount == values.Count;
        SetObjectsToFill(values);
        if (known) RefreshCells();
        else RefillCells();
    }

    /// <summary>The list stays the caller's own. An empty one takes all cells away; else a refill or refresh follows.</summary>
    public void SetObjectsToFill(IList? values)
    {
        if (values is null) LogHelper.LogWarning("LoopScroolRect SetObjectsToFull values is null !");
        else if (values.Count == 0) ClearCells();
        else (objectsToFill, totalCount) = (values, values.Count);
    }

    /// <param name="bDestroyCell">Lets the cells let go of their widgets: the window closes.</param>
    public void ClearCells(bool bDestroyCell = false)
    {
        itemTypeStart = 0;
        itemTypeEnd = 0;
        totalCount = 0;
        awaited = null;
        objectsToFill = null;
        for (var i = LiveCells - 1; i >= 0; i--) Return(Content![i], bDestroyCell);
    }

    /// <summary>Shown once a refill or refresh follows, or when the list comes there.</summary>
    public void AddSingleItemAtEnd(object? obj)
    {
        if (objectsToFill is null) return;
        objectsToFill.Add(obj);
        totalCount = objectsToFill.Count;
    }

    public void RemoveSingleItem(int index)
    {
        if (objectsToFill is null || (uint)index >= (uint)objectsToFill.Count) return;
        objectsToFill.RemoveAt(index);
        totalCount = objectsToFill.Count;
        RefreshCells();
    }

    /// <summary>Replaces an entry, and shows it when its cell is there.</summary>
    public void FreshSingleItem(object? obj, int idx)
    {
        if (objectsToFill is null || (uint)idx >= (uint)objectsToFill.Count) return;
        objectsToFill[idx] = obj;
        var place = idx - itemTypeStart;
        if (obj is null || (uint)place >= (uint)LiveCells || CellOn(Content![place]) is not { } cell) return;
        cell.Entry = obj;
        cell.SetData(obj);
    }

    /// <summary>A size for each entry, for lists whose cells are not alike.</summary>
    public virtual void RefillSize(Vector2[]? sizes)
    {
        mItemSizeArr = sizes;
        if (sizes is null || objectsToFill is null) return;
        for (var i = 0; i < LiveCells; i++)
            if (CellOn(Content![i]) is { } cell && (uint)cell.index < (uint)sizes.Length) cell.ResetItemSize(sizes[cell.index]);
    }

    // ---------- cells

    public void SetBeginItemIndex(int v) => itemTypeStart = v;
    public void SetEndItemIndex(int v) => itemTypeEnd = v;

    public T[] GetAllScrollBase<T>() where T : class
    {
        var all = new List<T>();
        Content?.Owner.ListBelow(all);
        return [.. all];
    }

    /// <summary>
    /// Hands the live cells their entries anew, where they are. One that got shorter moves back, so that its last page is full. A hidden
    /// one does so when it is shown again.
    /// </summary>
    public void RefreshCells()
    {
        missed = !Owner.Active || !Enabled;
        if (missed) return;
        if (itemTypeStart + LiveCells > totalCount)
        {
            var first = Math.Max(0, totalCount - LiveCells) + contentConstraintCount - 1;
            itemTypeStart = Math.Min(itemTypeStart, first - first % contentConstraintCount);
        }
        Rebind();
    }

    protected override void WhenLate()
    {
        // Its cells are switched on after the list itself: by now they are.
        if (awaited is { } entry) GoTo(entry);
        else if (missed) RefreshCells();
        base.WhenLate();
    }

    /// <summary>As <see cref="RefreshCells"/>, but whoever reads further down reads on there, when others came before or went.</summary>
    public void ReadOn()
    {
        if (itemTypeStart > 0 && LiveCells > 0 && objectsToFill is { } entries && CellOn(Content![0])?.Entry is { } first)
            for (var i = 0; i < entries.Count; i++)
                if (Equals(About(first), About(entries[i])))
                {
                    itemTypeStart = i - i % contentConstraintCount;
                    break;
                }
        RefreshCells();
    }

    /// <summary>
    /// Shows new data from its start. While the list goes on to show the same things, the player reads on where he is, also when others
    /// came before them.
    /// </summary>
    public void RefillCells()
    {
        if (PlacesMoved() is not { } places)
        {
            GoTo(0);
            return;
        }
        // At the top he sees what is new.
        if (itemTypeStart > 0) itemTypeStart += places;
        RefreshCells();
    }

    /// <summary>
    /// This entry comes to the top, or as far up as the list allows; -1, for one that was not found, leads to the start. Missing cells
    /// come with the next frames.
    /// </summary>
    public void GoTo(int entry)
    {
        awaited = entry > 0 && !(Owner.Active && Enabled) ? entry : null;
        if (awaited is not null) return;
        if (entry > 0 && totalCount > 0 && !reverseDirection && Content is not null)
        {
            // The last page shows whole at once, and does not glide there.
            const float oneEntry = 1;
            JumpTo(entry, oneEntry);
            return;
        }
        StopMovement();
        itemTypeStart = itemTypeEnd = reverseDirection ? totalCount - Math.Max(0, entry) : 0;
        Rebind();
        if (Content is not null) Content.AnchoredPosition -= Along(Content.AnchoredPosition);
    }

    /// <summary>How far most of what the player sees has moved on, as others came or went before it; null when it is gone.</summary>
    int? PlacesMoved()
    {
        const int farthest = 12;
        if (LiveCells == 0 || reverseDirection || !Owner.Active || !Enabled || objectsToFill is not { } entries) return null;
        if (CellOn(Content![0]) is { } first)
            for (var far = 0; far <= farthest; far += contentConstraintCount)
                foreach (var away in (ReadOnlySpan<int>)[far, -far])
                    if (Stands(first, away) && MostStand(away, away)) return away;
        // One that he sees came or went.
        return MostStand(-1, 1) ? 0 : null;

        bool MostStand(int least, int most)
        {
            var same = 0;
            for (var i = 0; i < LiveCells; i++)
                for (var away = least; away <= most; away++)
                {
                    if (CellOn(Content![i]) is not { } cell || !Stands(cell, away)) continue;
                    same++;
                    break;
                }
            return same * 2 > LiveCells;
        }

        bool Stands(ScrollCellBase cell, int away) =>
            (uint)(cell.index + away) < (uint)entries.Count && Equals(About(cell.Entry), About(entries[cell.index + away]));
    }

    static object? About(object? entry) => entry is IRowAbout row ? row.About : entry;

    /// <summary>The cell's entry is gone or stands elsewhere. Of one that its window reckoned anew nobody could tell.</summary>
    bool Moved(object? before, object now)
    {
        if (before is null || Equals(About(before), About(now))) return false;
        if (before is IRowAbout) return true;
        foreach (var entry in objectsToFill!)
            if (ReferenceEquals(entry, before)) return true;
        return false;
    }

    void Rebind()
    {
        itemTypeEnd = itemTypeStart;
        for (var i = 0; i < LiveCells;)
        {
            if (itemTypeEnd < totalCount) Fill(Content![i++], itemTypeEnd++);
            else Return(Content![i], false);
        }
    }

    CanvasRect? Make(int at)
    {
        if (PrefabPool?.NextAvailableObject(false) is not { } made) return null;
        var cell = (CanvasRect)made.Transform;
        cell.SetParent(Content, keepWorld: false);
        made.SetActive(true);
        if (mItemSizeArr is not null && (uint)at < (uint)mItemSizeArr.Length) cell.Size = mItemSizeArr[at];
        Fill(cell, at);
        return cell;
    }

    void Fill(Transform at, int entry)
    {
        if (objectsToFill is not null && ScrollCellClass is not null && (uint)entry < (uint)objectsToFill.Count && objectsToFill[entry] is { } data)
        {
            var cell = CellOn(at);
            if (cell is null)
            {
                cell = (ScrollCellBase)at.Owner.Add(ScrollCellClass);
                cell.eventDispatcher = m_EventDispatcher;
                cell.Init();
            }
            // A tap that began on one row must not meet the next.
            else if (Pointers.IsTapping(at.Owner) && Moved(cell.Entry, data)) Pointers.Forget(at.Owner);
            (cell.index, cell.Entry) = (entry, data);
            cell.Selected = entry == SelectedIndex;
            cell.SetData(data);
        }
        onFillChangedEvent.Raise();
    }

    void Return(Transform at, bool destroy)
    {
        if (CellOn(at) is { } cell)
        {
            cell.ClearData();
            cell.Entry = null;
            if (destroy)
            {
                cell.Destroy();
                // The object may serve again: its next cell looks for its widgets anew.
                EngineObject.DestroyNow(cell);
            }
        }
        if (PrefabPool is { Alive: true } && at.Owner.Get<PoolObject>() is { } member) PrefabPool.ReturnObjectToPool(member);
        else EngineObject.DestroyNow(at.Owner);
        onFillChangedEvent.Raise();
    }

    ScrollCellBase? CellOn(Transform at) => at.Owner.Get<ScrollCellBase>() is { } cell && ScrollCellClass?.IsInstanceOfType(cell) == true ? cell : null;

    // ---------- events

    public void AddEventListener(int type, OnBubbleEventHandler handler) => m_EventDispatcher.AddEventListener(type, handler);
    public bool DispatchEvent(BubbleEventBase? e) => m_EventDispatcher.DispatchEvent(e);
    public bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);
    public void RemoveEventListener(int type, OnBubbleEventHandler handler) => m_EventDispatcher.RemoveEventListener(type, handler);
    public void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    protected override void WhenDestroyed() => m_EventDispatcher.Destroy();
}
