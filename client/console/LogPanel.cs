using System.Globalization;

namespace Ordovan.GameLogic.UI;

/// <summary>A page of the game's log: lines of one severity, the newest last.</summary>
[Layout("LogPanel")]
public sealed class LogPanel : FFBasePanel
{
    const int ShowLogCountLimit = 50;
    const int MaxRowLength = 120;

    /// <summary>The index for the page that ends with the newest entry.</summary>
    const int NewestEntry = -1;

    static (List<string> Lines, string Color)[] Logs =>
        [
            (LogHelper.NormalLogList, "#E1FFF1"),
            (LogHelper.WarningLogList, "#FFE300"),
            (LogHelper.ErrorLogList, "#FF2222"),
        ];

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("FF/TabGroup")]
    CustomToggleGroup mBtnToggles = null!;

    [Child("FF/Lines")]
    LoopVerticalScrollRect mContentScrollRect = null!;

    [Child("FF/Filter")]
    CInputField mFilterInput = null!;

    [Child("FF/EndIndex")]
    CInputField mEndIndexInput = null!;

    [Child("FF/UpLogBtn")]
    CButton mUpLogBtn = null!;

    [Child("FF/DownLogBtn")]
    CButton mDownLogBtn = null!;

    int mLogEndIndex = NewestEntry;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mContentScrollRect.SetCellClass<GMCell>();
        mUpLogBtn.Clicked.Add(() => Turn(-ShowLogCountLimit));
        mDownLogBtn.Clicked.Add(() => Turn(ShowLogCountLimit));
        mBtnToggles.Register(_ =>
        {
            mLogEndIndex = NewestEntry;
            UpdateLogContent();
        });
        mFilterInput.Changed.Add(_ => UpdateLogContent());
        mEndIndexInput.Submitted.Add(() =>
        {
            mLogEndIndex = Tolerant.Int(mEndIndexInput.Text);
            UpdateLogContent();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        UpdateLogContent();
    }

    /// <summary>Scrolls the log.</summary>
    /// <param name="lines">The number of lines; negative to scroll back to older ones.</param>
    void Turn(int lines)
    {
        // Don't scroll back beyond the first page, which shows the oldest lines.
        mLogEndIndex = Math.Max(ShowLogCountLimit, mLogEndIndex + lines);
        UpdateLogContent();
    }

    void UpdateLogContent()
    {
        var (lines, color) = Logs[Math.Max(0, mBtnToggles.CurentIndex)];
        mContentScrollRect.SetObjectsToFill(Page(lines, color, ref mLogEndIndex, mFilterInput.Text));
        mContentScrollRect.RefillCellsFromEnd();
        mEndIndexInput.Text = mLogEndIndex.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Returns the rows of a page. An entry takes several rows if it has several lines, like a stack trace, or a very
    /// long one.
    /// </summary>
    /// <param name="color">The colour of the line numbers, which shows the severity.</param>
    /// <param name="end">The index of the newest entry on the page. If it is 0 or out of range, the page ends with the
    /// newest entry of the log.</param>
    public static List<string> Page(IReadOnlyList<string> log, string color, ref int end, string filter)
    {
        if (end <= 0 || end >= log.Count)
            end = log.Count - 1;
        var page = new List<string>();
        for (var i = Math.Max(0, end - ShowLogCountLimit); i <= end; i++)
            if (log[i].Contains(filter, StringComparison.Ordinal))
            {
                var firstRow = page.Count;
                page.AddRange(log[i].ReplaceLineEndings("\n").Split('\n').SelectMany(Rows));
                page[firstRow] = $"<color={color}>[{i}] </color>{page[firstRow]}";
            }
        return page;

        static IEnumerable<string> Rows(string line) =>
            line.Length <= MaxRowLength ? [line] : line.Chunk(MaxRowLength).Select(static row => new string(row));
    }
}
