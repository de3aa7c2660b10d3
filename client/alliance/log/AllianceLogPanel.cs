namespace Ordovan.GameLogic.UI;

/// <summary>The window with the log of the alliance.</summary>
[Layout("AllianceLogPanel")]
public sealed class AllianceLogPanel : IPanel
{
    /// <summary>A row of the log: a date heading, or an event with its time.</summary>
    public sealed record AlliaLog(string mDate, string mLog = "");

    [Child("UIFrame/shade")]
    CButton mbtnShade = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame/TabGroup")]
    CToggleGroup mBtnToggles = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLogScroll = null!;

    [Child("None")]
    SceneObject mNone = null!;

    List<AllianceLog> logs = [];

    public AliLogEventType TabIndex
    {
        get;
        set
        {
            field = value;
            ShowLogs();
        }
    } = AliLogEventType.AlliaEvent;

    public override void OnStart()
    {
        base.OnStart();
        mbtnShade.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mBtnToggles.OnNotifyToggleOnEvent.Add(tab => TabIndex = (AliLogEventType)tab.ToggleIndex);
        mLogScroll.SetCellClass<AlliaLogCell>();
    }

    public void OnResponseAllianceLogs(List<AllianceLog> newLogs)
    {
        logs = newLogs;
        ShowLogs();
    }

    /// <summary>Returns the events with the latest first, each day below its date.</summary>
    public static List<AlliaLog> GroupByDay(IEnumerable<(long Time, string Line)> lines)
    {
        var rows = new List<AlliaLog>();
        // Reverse first: events of the same second arrive oldest first, and the sort keeps their order.
        foreach (
            var day in lines
                .Reverse()
                .OrderByDescending(static line => line.Time)
                .GroupBy(static line => GameTime.ConvertSecsToServerDataTime(line.Time).Date)
        )
        {
            rows.Add(new(Wording.Day(day.First().Time)));
            rows.AddRange(day.Select(static line => new AlliaLog(Wording.Clock(line.Time), line.Line)));
        }
        return rows;
    }

    void ShowLogs()
    {
        var rows = GroupByDay(
            logs.Where(log => log.AliLogEventType == TabIndex)
                .Select(static log => (log.timeTick, AllianceLogText.GetText(log)))
        );
        mNone.SetActive(rows.Count == 0);
        mLogScroll.Fill(rows);
    }
}

/// <summary>A row of the log: a date heading, or an event with its time.</summary>
[Layout("AlliaLogCell")]
public sealed class AlliaLogCell : ScrollCellBase
{
    const float MinHeight = 44;
    const float Margin = 10;

    [Child("DatePart")]
    SceneObject mDatePart = null!;

    [Child("DatePart/Date")]
    CText mDate = null!;

    [Child("LogPart")]
    SceneObject mLogPart = null!;

    [Child("LogPart/txtLogTime")]
    CText mTime = null!;

    [Child("LogPart/txtLogContent")]
    ImageText mLog = null!;

    public override void Init()
    {
        base.Init();
        mLog.onHrefClick.Add(
            static (link, _) =>
            {
                if (link.Split(',') is [var x, var y])
                    API.GoToTools.GoToTile(Tolerant.Int(x), Tolerant.Int(y));
            }
        );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceLogPanel.AlliaLog row)
            return;
        mDatePart.SetActive(row.mLog.Length == 0);
        mLogPart.SetActive(row.mLog.Length > 0);
        mDate.text = mTime.text = row.mDate;
        mLog.text = API.ChatDataTool.CheckContent(row.mLog);
        // An entry can need several lines, for example if an office gets many rights together.
        ResetItemSize(
            ((CanvasRect)Transform).Size with
            {
                Y = Math.Max(MinHeight, mLog.GetPreferredHeightByRectSize(mLog.Box.Size) + Margin),
            }
        );
    }
}
