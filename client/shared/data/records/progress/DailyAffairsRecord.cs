namespace Ordovan.GameLogic.Net;

/// <summary>An affair that the player can decide today.</summary>
public sealed class DailyAffairsData : IRecordRow
{
    public int DailyAffairsID { get; set; }

    /// <summary>The row number at the time of reading.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        DailyAffairsID = vStore.GetInt();
        Row = row;
        SetHistorDailyAffairs(vStore.GetString());
        CanChoose = (AffairsChooseState)vStore.GetShort();
    }

    public AffairsChooseState CanChoose { get; set; }

    /// <summary>The affairs that came before this one.</summary>
    public List<int> HistoryDailyAffairs { get; private set; } = [];

    public void SetHistorDailyAffairs(string dailyAffairs) =>
        HistoryDailyAffairs = [
            .. dailyAffairs
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(affair => Tolerant.Int(affair))
                .Distinct(),
        ];
}

public sealed class DailyAffairsRecord() : Record<DailyAffairsData>(RecordNameDefine.RECORDNAME_DAILYAFFAIRSRECORD);
