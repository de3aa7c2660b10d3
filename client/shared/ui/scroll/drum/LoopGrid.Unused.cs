namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public sealed partial class LoopGrid
{
    /// <summary>
    /// Replaces an entry, or the last one if the index is out of range. Visible items are not updated.
    /// </summary>
    public void ChangeGridItemData(int index, object data)
    {
        if (mDataList.Count > 0)
            mDataList[(uint)index < (uint)mDataList.Count ? index : ^1] = data;
    }
}
