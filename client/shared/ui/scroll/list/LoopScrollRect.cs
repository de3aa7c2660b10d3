using System.Collections;

namespace VexaEngine.UI.Extends;

// The other files of this class: Lines.cs adds and removes cells, Motion.cs scrolls to positions, Drags.cs handles the
// mouse, and Place.cs keeps the position when the data has changed.

/// <summary>
/// A list of any length. Cells only exist in and near its viewport. They move from one end to the other as the list
/// scrolls, and each shows an entry of the caller's data. Events of the cells are sent to the listeners of the list.
/// </summary>
public abstract partial class LoopScrollRect : ScrollView, IEventDispatcher
{
    protected readonly EventDispatcher m_EventDispatcher = new();
    IList? objectsToFill;

    /// <summary>
    /// The size of each entry's cell, which <see cref="RefillSize"/> sets. Null if all cells have the same size.
    /// </summary>
    Vector2[]? mItemSizeArr;

    /// <summary>Whether the data changed while the list was hidden.</summary>
    bool refreshPending;

    /// <summary>The entry to scroll to when the hidden list is shown again.</summary>
    int? pendingEntry;

    /// <summary>The pool from which the list takes its cells.</summary>
    [Saved]
    public ScrollRectPool? PrefabPool { get; set; }

    /// <summary>The class of the cells.</summary>
    public Type? ScrollCellClass { get; private set; }

    /// <summary>The entries that the list shows.</summary>
    public IList? ObjectData => objectsToFill;

    /// <summary>The number of entries.</summary>
    public int totalCount { get; private set; }

    /// <summary>The index of the first entry that has a cell.</summary>
    public int itemTypeStart { get; private set; }

    /// <summary>The index after the last entry that has a cell.</summary>
    public int itemTypeEnd { get; private set; }

    /// <summary>The index of the selected entry. Its cell is marked the next time it gets its data.</summary>
    public int SelectedIndex { get; set; } = -1;

    /// <summary>Sent each time a cell has got its data or has been removed.</summary>
    public Signal onFillChangedEvent { get; } = new();

    /// <summary>The cell of the selected entry, or null if it isn't visible.</summary>
    public CanvasRect? SelectedTransform
    {
        get
        {
            for (var i = 0; i < LiveCells; i++)
                if (GetCell(Content![i]) is { Selected: true })
                    return (CanvasRect)Content[i];
            return null;
        }
    }

    /// <summary>Sets the class of the cells. Must be called before the list is filled.</summary>
    public void SetCellClass<T>()
        where T : ScrollCellBase => ScrollCellClass = typeof(T);

    // ---------- data

    /// <summary>
    /// Shows new data from its start, or keeps the player at the visible entries if most of them are still in the list.
    /// </summary>
    public void Fill(IList? values)
    {
        SetObjectsToFill(values);
        RefillCells();
    }

    /// <summary>
    /// Works like <see cref="Fill"/>, but keeps the scroll position if the number of entries is the same.
    /// </summary>
    public void Renew(IList values)
    {
        if (totalCount != values.Count)
        {
            Fill(values);
            return;
        }
        SetObjectsToFill(values);
        RefreshCells();
    }

    /// <summary>
    /// Sets the data, which remains the caller's own list. An empty list removes all cells immediately. Otherwise the
    /// caller must refill or refresh the list afterwards.
    /// </summary>
    public void SetObjectsToFill(IList? values)
    {
        if (values is null)
            LogHelper.LogWarning("LoopScroolRect SetObjectsToFull values is null !");
        else if (values.Count == 0)
            ClearCells();
        else
        {
            objectsToFill = values;
            totalCount = values.Count;
        }
    }

    /// <summary>Removes the data and all cells.</summary>
    /// <param name="bDestroyCell">Whether to destroy the cells' components too: when the window closes, or before cells
    /// of another class.</param>
    public void ClearCells(bool bDestroyCell = false)
    {
        itemTypeStart = 0;
        itemTypeEnd = 0;
        totalCount = 0;
        pendingEntry = null;
        objectsToFill = null;
        RemoveCells(bDestroyCell);
    }

    /// <summary>
    /// Adds an entry at the end. It appears after the next refill or refresh, or when the player scrolls to it.
    /// </summary>
    public void AddSingleItemAtEnd(object? obj)
    {
        if (objectsToFill is null)
            return;
        objectsToFill.Add(obj);
        totalCount = objectsToFill.Count;
    }

    /// <summary>Replaces an entry, and updates its cell if it has one.</summary>
    public void FreshSingleItem(object? obj, int idx)
    {
        if (objectsToFill is null || (uint)idx >= (uint)objectsToFill.Count)
            return;
        objectsToFill[idx] = obj;
        var cellIndex = idx - itemTypeStart;
        if (obj is null || (uint)cellIndex >= (uint)LiveCells || GetCell(Content![cellIndex]) is not { } cell)
            return;
        cell.Entry = obj;
        cell.SetData(obj);
    }

    // ---------- cells

    public T[] GetAllScrollBase<T>()
        where T : class
    {
        var cells = new List<T>();
        Content?.Owner.ListBelow(cells);
        return [.. cells];
    }

    /// <summary>
    /// Updates the existing cells with the current data and keeps the scroll position. A list that has become shorter
    /// moves back, so that its last page is full. A hidden list is updated when it is shown again.
    /// </summary>
    public void RefreshCells()
    {
        refreshPending = !Owner.Active || !Enabled;
        if (refreshPending)
            return;
        if (itemTypeStart + LiveCells > totalCount)
        {
            var first = Math.Max(0, totalCount - LiveCells) + contentConstraintCount - 1;
            itemTypeStart = Math.Min(itemTypeStart, first - first % contentConstraintCount);
        }
        Rebind();
    }

    protected override void WhenLate()
    {
        // Catch up on what happened while the list was hidden. This can't be done earlier, because the cells become
        // active after the list.
        if (pendingEntry is { } entry)
            GoTo(entry);
        else if (refreshPending)
            RefreshCells();
        base.WhenLate();
    }

    /// <summary>
    /// Scrolls until the entry is at the top, or as close to it as the list allows. With -1, the index of an entry that
    /// wasn't found, the list scrolls to its start. Missing cells are created in the next frames.
    /// </summary>
    public void GoTo(int entry)
    {
        pendingEntry = entry > 0 && !(Owner.Active && Enabled) ? entry : null;
        if (pendingEntry is not null)
            return;
        if (entry > 0 && totalCount > 0 && !reverseDirection && Content is not null)
        {
            FillFrom(GetLineStart(entry), hiddenSize: 0);
            return;
        }
        StopMovement();
        itemTypeStart = itemTypeEnd = reverseDirection ? totalCount - Math.Max(0, entry) : 0;
        Rebind();
        if (Content is not null)
            Content.AnchoredPosition = GetPosition(hiddenSize: 0);
    }

    void Rebind()
    {
        itemTypeEnd = itemTypeStart;
        for (var i = 0; i < LiveCells; )
        {
            if (itemTypeEnd < totalCount)
                FillCell(Content![i++], itemTypeEnd++);
            else
                RemoveCell(Content![i], destroy: false);
        }
        // If the last line wasn't full, add cells for its new entries, because this line may already be visible.
        while (
            LiveCells % contentConstraintCount > 0 && itemTypeEnd < totalCount && CreateCell(itemTypeEnd) is not null
        )
            itemTypeEnd++;
    }

    CanvasRect? CreateCell(int entryIndex)
    {
        if (PrefabPool?.NextAvailableObject(autoActive: false) is not { } cellObject)
            return null;
        var cell = (CanvasRect)cellObject.Transform;
        cell.SetParent(Content, keepWorld: false);
        cellObject.SetActive(true);
        if (mItemSizeArr is not null && (uint)entryIndex < (uint)mItemSizeArr.Length)
            cell.Size = mItemSizeArr[entryIndex];
        FillCell(cell, entryIndex);
        return cell;
    }

    void FillCell(Transform cellTransform, int entryIndex)
    {
        if (
            objectsToFill is not null
            && ScrollCellClass is not null
            && (uint)entryIndex < (uint)objectsToFill.Count
            && objectsToFill[entryIndex] is { } data
        )
        {
            var cell = GetCell(cellTransform);
            if (cell is null)
            {
                cell = (ScrollCellBase)cellTransform.Owner.Add(ScrollCellClass);
                cell.eventDispatcher = m_EventDispatcher;
                cell.Init();
            }
            // Cancel a touch that began on the previous entry, otherwise it would click the new one.
            else if (Pointers.IsTapping(cellTransform.Owner) && ShowsOtherEntry(cell.Entry, data))
                Pointers.CancelTaps(cellTransform.Owner);
            cell.index = entryIndex;
            cell.Entry = data;
            cell.Selected = entryIndex == SelectedIndex;
            cell.SetData(data);
        }
        onFillChangedEvent.Raise();
    }

    void RemoveCells(bool destroy)
    {
        for (var i = LiveCells - 1; i >= 0; i--)
            RemoveCell(Content![i], destroy);
    }

    void RemoveCell(Transform cellTransform, bool destroy)
    {
        if (GetCell(cellTransform) is { } cell)
        {
            cell.ClearData();
            cell.Entry = null;
            if (destroy)
            {
                cell.Destroy();
                // The object may be reused. Its next cell component must look up its widgets again.
                EngineObject.DestroyNow(cell);
            }
        }
        if (PrefabPool is { Alive: true } && cellTransform.Owner.Get<PoolObject>() is { } member)
            PrefabPool.ReturnObjectToPool(member);
        else
            EngineObject.DestroyNow(cellTransform.Owner);
        onFillChangedEvent.Raise();
    }

    ScrollCellBase? GetCell(Transform cellTransform) =>
        cellTransform.Owner.Get<ScrollCellBase>() is { } cell && ScrollCellClass?.IsInstanceOfType(cell) == true
            ? cell
            : null;

    // ---------- events

    public void AddEventListener(int type, OnBubbleEventHandler handler) =>
        m_EventDispatcher.AddEventListener(type, handler);

    public bool DispatchEvent(BubbleEventBase? e) => m_EventDispatcher.DispatchEvent(e);

    public bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);

    public void RemoveEventListener(int type, OnBubbleEventHandler handler) =>
        m_EventDispatcher.RemoveEventListener(type, handler);

    public void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    protected override void WhenDestroyed() => m_EventDispatcher.Destroy();
}
