namespace Ordovan.GameLogic.Net;

/// <summary>64 of the server's marks, one bit each. A mark says that something is new for the player.</summary>
public sealed class RedPointRData : IRecordRow
{
    public long redFlag { get; set; }

    public void SetData(VarStore vStore, int row) => redFlag = vStore.GetInt64();
}

/// <summary>The record of the marks that say what is new for the player.</summary>
public sealed class RedPointRecord() : Record<RedPointRData>(RecordNameDefine.RECORDNAME_Red_Point)
{
    const int UNIT_TYPE_MAXBIT = 64;

    /// <summary>Returns whether the server's mark with this number is set.</summary>
    public bool GetRedFlag(int index) =>
        index >= 0
        && index / UNIT_TYPE_MAXBIT < m_data.Count
        && (m_data[index / UNIT_TYPE_MAXBIT].redFlag >> index % UNIT_TYPE_MAXBIT & 1) != 0;

    // ---------- not in use

    public List<int> GetEnableRedList() => [.. Enumerable.Range(0, m_data.Count * UNIT_TYPE_MAXBIT).Where(GetRedFlag)];

    public Dictionary<int, bool> GetRedStateDic() =>
        Enumerable.Range(0, m_data.Count * UNIT_TYPE_MAXBIT).ToDictionary(index => index, GetRedFlag);
}
