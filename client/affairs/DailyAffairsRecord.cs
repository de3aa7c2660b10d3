namespace Ordovan.GameLogic.Net;

/// <summary>One of the player's current affairs, which they may have decided already.</summary>
public sealed class DailyAffairsData : IRecordRow
{
    public int DailyAffairsID { get; set; }

    /// <summary>The number of this row in the server's record, when the row was last read.</summary>
    public int Row { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        DailyAffairsID = vStore.GetInt();
        Row = row;
        SetHistorDailyAffairs(vStore.GetString());
        CanChoose = (AffairsChooseState)vStore.GetShort();
    }

    /// <summary>Whether the player can still decide something in the affair.</summary>
    public AffairsChooseState CanChoose { get; set; }

    /// <summary>The ids of the options that the player has already chosen in this affair.</summary>
    public List<int> HistoryDailyAffairs { get; private set; } = [];

    /// <summary>Reads the ids of earlier options, which are separated by commas.</summary>
    public void SetHistorDailyAffairs(string dailyAffairs) =>
        HistoryDailyAffairs = [
            .. dailyAffairs
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(affair => Tolerant.Int(affair))
                .Distinct(),
        ];
}

/// <summary>The record of the player's current affairs.</summary>
public sealed class DailyAffairsRecord() : Record<DailyAffairsData>(RecordNameDefine.RECORDNAME_DAILYAFFAIRSRECORD);
