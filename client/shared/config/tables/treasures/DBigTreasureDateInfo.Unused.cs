namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use. The dates of a festival.</summary>
public sealed class DBigTreasureDateInfo : DInfoBase
{
    /// <summary>The first and the last day of the festival, written as year,month,day-year,month,day.</summary>
    public string Date { get; }

    /// <summary>Year, month and day of the festival's first day. Null if the dates can't be read.</summary>
    public int[]? nDateFrom { get; }

    /// <summary>Year, month and day of the festival's last day. Null if the dates can't be read.</summary>
    public int[]? nDateTo { get; }

    public DBigTreasureDateInfo(XMLNode row)
    {
        Date = Text(row, "@Date");
        if (
            Date.Split('-') is not [var from, var to]
            || from.Split(',') is not { Length: 3 } first
            || to.Split(',') is not { Length: 3 } last
        )
            return;
        nDateFrom = Numbers(first);
        nDateTo = Numbers(last);
    }

    public bool TodayIsFestival
    {
        get
        {
            if (nDateFrom == null || nDateTo == null)
                return false;
            var today = GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp);
            var day = Order(today.Year, today.Month, today.Day);
            return day >= Order(nDateFrom[0], nDateFrom[1], nDateFrom[2])
                && day <= Order(nDateTo[0], nDateTo[1], nDateTo[2]);
        }
    }

    static int[] Numbers(string[] parts) => [.. parts.Select(part => Tolerant.Int(part))];

    static int Order(int year, int month, int day) => (year * 100 + month) * 100 + day;
}
