/*
 * Fetches the alliance's log and shows one tab of it, grouped by day. The service requests the log
 * when it starts, decodes the reply into AllianceLog records and passes them to the panel if one
 * is shown. The panel keeps the entries of all kinds, so changing the tab filters them again
 * without a new request. Fill turns the entries into rows with ByDays, and AlliaLogCell draws each
 * row as a day's heading or as an entry.
 */
namespace Ordovan.GameLogic.Service
{
    /// <summary>What happened in the alliance, by kind and day.</summary>
    public sealed class AllianceLogPanelService : AllianceWindowService<AllianceLogPanel>
    {
        const int First = 3;

        protected override void OnStart(VarStore? varStore)
        {
            Listen(EventDefine.SC_GUILD_RESPONSE_GUILD_LOG, OnResponseAllianceLogs);
            Request(static () => AllianceService.Ask(AllianceService.CS_SUB_MSG.CS_GUILD_REQUEST_GUILD_LOG));
        }

        void OnResponseAllianceLogs(ObjectEvent e)
        {
            const int values = 4;
            if (e.data is not { } args) return;
            var logs = new List<AllianceLog>();
            // An entry takes four values, and the first one starts at index 4. With 12 values,
            // entries are read at 4 and 8; with 11, the incomplete second one is dropped.
            for (var at = First + 1; at + values <= args.GetCount(); at += values)
                logs.Add(new(args.GetInt64(at), args.GetInt(at + 1), args.GetWideStr(at + 2), (AliLogEventType)args.GetInt(at + 3)));
            Shown?.OnResponseAllianceLogs(logs);
        }
    }

    /// <summary>The tabs of the log.</summary>
    public enum AliLogEventType { None, AlliaEvent, Member, War, Relation }

    /// <param name="content">What the sentence names, joined by commas.</param>
    public sealed record AllianceLog(long timeTick, int type, string content, AliLogEventType AliLogEventType);
}

namespace Ordovan.GameLogic.UI
{
    [Layout("AllianceLogPanel")]
    public sealed class AllianceLogPanel() : IPanel("AllianceLogPanel")
    {
        /// <summary>A day, or something that happened then.</summary>
        public sealed record AlliaLog(string mDate, string mLog = "");

        [Child("UIFrame/shade")] CButton mbtnShade = null!;
        [Child("UIFrame/btnClose")] CButton mbtnClose = null!;
        [Child("UIFrame/TabGroup")] CToggleGroup mBtnToggles = null!;
        [Child("LoopVerticalScrollRect")] LoopVerticalScrollRect mLogScroll = null!;
        [Child("None")] SceneObject mNone = null!;

        /// <summary>
        /// Kept in the order of the reply, which ByDays uses to order entries of the same second.
        /// </summary>
        List<AllianceLog> logs = [];

        /// <summary>
        /// Setting it redraws the list. The initial value goes straight to the backing field, so
        /// Fill doesn't run before the controls exist.
        /// </summary>
        public AliLogEventType TabIndex
        {
            get;
            set
            {
                field = value;
                Fill();
            }
        } = AliLogEventType.AlliaEvent;

        public override void OnStart()
        {
            base.OnStart();
            mbtnShade.Clicked.Add(Close);
            mbtnClose.Clicked.Add(Close);
            // The index is cast directly, so the toggles' indexes must match the numbers of
            // AliLogEventType, from 1 for AlliaEvent to 4 for Relation.
            mBtnToggles.OnNotifyToggleOnEvent.Add(tab => TabIndex = (AliLogEventType)tab.ToggleIndex);
            mLogScroll.SetCellClass<AlliaLogCell>();
        }

        public void OnResponseAllianceLogs(List<AllianceLog> received)
        {
            logs = received;
            Fill();
        }

        /// <summary>The latest first, below the day on which it happened.</summary>
        public static List<AlliaLog> ByDays(IEnumerable<(long Time, string Line)> lines)
        {
            // Entries at 9:00 and 15:00 on one day and at 8:00 on the next give five rows: the
            // later day, 8:00, the earlier day, 15:00, 9:00.
            var rows = new List<AlliaLog>();
            // What came last in a second stands first too.
            foreach (var day in lines.Reverse().OrderByDescending(static line => line.Time)
                .GroupBy(static line => GameTime.ConvertSecsToServerDataTime(line.Time).Date))
            {
                rows.Add(new(Wording.Day(day.First().Time)));
                rows.AddRange(day.Select(static line => new AlliaLog(Wording.Clock(line.Time), line.Line)));
            }
            return rows;
        }

        void Fill()
        {
            // Filtering comes before grouping, so a day without entries in this tab gets no
            // heading.
            var rows = ByDays(logs.Where(log => log.AliLogEventType == TabIndex).Select(static log => (log.timeTick, AllianceLogText.Of(log))));
            mNone.SetActive(rows.Count == 0);
            mLogScroll.SetObjectsToFill(rows);
            mLogScroll.RefillCells();
        }
    }

    [Layout("AlliaLogCell")]
    public sealed class AlliaLogCell : ScrollCellBase
    {
        [Child("DatePart")] SceneObject mDatePart = null!;
        [Child("DatePart/Date")] CText mDate = null!;
        [Child("LogPart")] SceneObject mLogPart = null!;
        [Child("LogPart/txtLogTime")] CText mTime = null!;
        [Child("LogPart/txtLogContent")] ImageText mLog = null!;

        public override void Init()
        {
            base.Init();
            // Only a link of exactly two parts, such as "12,34", leads to a tile; others do
            // nothing.
            mLog.onHrefClick.Add(static (link, _) => { if (link.Split(',') is [var x, var y]) API.GoToTools.GoToTile(Tolerant.Int(x), Tolerant.Int(y)); });
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not AllianceLogPanel.AlliaLog row) return;
            mDatePart.SetActive(row.mLog.Length == 0);
            mLogPart.SetActive(row.mLog.Length > 0);
            // mDate holds the day in a heading and the clock time in an entry. Both texts get it,
            // but only the active part is visible.
            mDate.text = mTime.text = row.mDate;
            mLog.text = API.ChatDataTool.CheckContent(row.mLog);
        }
    }
}
