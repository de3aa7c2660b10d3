namespace Ordovan.GameLogic.UI;

/// <summary>The console: an input line, a list of ready-made commands, and the results.</summary>
[Layout("GMPanel")]
public sealed class GMPanel : FFBasePanel
{
    /// <summary>Raised when the player runs a command, with its line.</summary>
    public const int Execute = 1001;

    const int MAXHISTORY = 128;
    const int MaxResults = 1000;

    /// <summary>
    /// The commands that the player has run since the game was started. Only the last ones are stored, each once.
    /// </summary>
    static readonly List<string> mTextHistorys = [];

    static GMPanel() => StaticState.OnReset(mTextHistorys.Clear);

    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/Menus")]
    LoopVerticalScrollRect mLeftScrollRect = null!;

    [Child("FF/Commands")]
    LoopVerticalScrollRect mRightScrollRect = null!;

    [Child("FF/Results")]
    LoopVerticalScrollRect mMiddleScrollRect = null!;

    [Child("FF/InputField")]
    CInputField mInputField = null!;

    [Child("FF/Execute")]
    CButton mExecute = null!;

    [Child("FF/Copy")]
    CButton mCopy = null!;

    readonly List<MiddleCell> mGmResults = [];
    int mIndexHistory;

    /// <summary>A line in the list of results.</summary>
    /// <param name="IsMine">Whether it is a command, and not an answer to one.</param>
    public sealed record MiddleCell(string Value, bool IsMine);

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mExecute.Clicked.Add(() => Run([mInputField.Text]));
        mInputField.Submitted.Add(() => Run([mInputField.Text]));
        mCopy.Clicked.Add(() => Host.Clipboard = string.Join('\n', mGmResults.Select(static line => line.Value)));
        foreach (var list in new LoopVerticalScrollRect[] { mLeftScrollRect, mMiddleScrollRect })
            list.SetCellClass<GMCell>();
        mRightScrollRect.SetCellClass<GMCommandCell>();
        mLeftScrollRect.On<GMMenuItem>(GMCell.Chosen, menu => Show(mRightScrollRect, menu.Items));
        mRightScrollRect.On<GMItem>(GMCommandCell.Execute, item => Run(item.Commands));
        mMiddleScrollRect.On<MiddleCell>(GMCell.Chosen, line => mInputField.Text = line.Value);
        mIndexHistory = mTextHistorys.Count;
        mInputField.Stepped.Add(Recall);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mInputField.Focus();
    }

    public void Fill(List<GMMenuItem> menus)
    {
        Show(mLeftScrollRect, menus);
        Show(mRightScrollRect, menus.FirstOrDefault()?.Items ?? []);
    }

    static void Show<T>(LoopVerticalScrollRect list, IReadOnlyList<T> rows) => list.Fill(rows.ToList());

    /// <summary>
    /// Adds a text to the list of results, with one row for each of its lines. A click on a row copies it to the input
    /// line.
    /// </summary>
    public void AddGMResult(string result, bool isMine)
    {
        mGmResults.AddRange(result.Split('\n').Select(line => new MiddleCell(line, isMine)));
        if (mGmResults.Count > MaxResults)
            mGmResults.RemoveRange(0, mGmResults.Count - MaxResults);
        mMiddleScrollRect.SetObjectsToFill(mGmResults);
        mMiddleScrollRect.RefillCellsFromEnd();
    }

    void Run(IReadOnlyList<string> commands)
    {
        foreach (var command in commands)
        {
            if (command.Length == 0)
                continue;
            AddHistorys(command);
            Raise(Execute, command);
        }
        mInputField.Text = "";
        mInputField.Focus();
    }

    void AddHistorys(string text)
    {
        mTextHistorys.Remove(text);
        if (mTextHistorys.Count == MAXHISTORY)
            mTextHistorys.RemoveAt(0);
        mTextHistorys.Add(text);
        mIndexHistory = mTextHistorys.Count;
    }

    /// <summary>Goes back or forth in the history of entered lines.</summary>
    void Recall(int step)
    {
        if (mTextHistorys.Count == 0)
            return;
        mIndexHistory = Math.Clamp(mIndexHistory + step, 0, mTextHistorys.Count - 1);
        mInputField.Text = mTextHistorys[mIndexHistory];
    }
}

/// <summary>A row in a list of the console or of the log.</summary>
[Layout("GMCell")]
public sealed class GMCell : ScrollCellBase
{
    /// <summary>Raised with the row's data when it is clicked.</summary>
    public const int Chosen = 1001;

    static readonly Color mine = new(0.5f, 0.9f, 0.5f);
    static readonly Color others = new(1, 0.6f, 0.5f);
    static readonly Color plain = new(0.95f, 0.92f, 0.85f);

    [Child("Button")]
    CButton mButton = null!;

    [Child("Text")]
    CText mText = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(Chosen, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        (mText.text, mText.Color) = value switch
        {
            GMMenuItem menu => (menu.Name, plain),
            string line => (line, plain),
            GMPanel.MiddleCell line => (line.Value, line.IsMine ? mine : others),
            _ => ("", plain),
        };
    }
}

/// <summary>A ready-made command. Its line can be edited before it runs, unless it has several steps.</summary>
[Layout("GMCommandCell")]
public sealed class GMCommandCell : ScrollCellBase
{
    /// <summary>Raised with the row's commands. If there is only one, the player may have edited it.</summary>
    public const int Execute = 1001;

    [Child("GmName")]
    CText mGMName = null!;

    [Child("Content")]
    CInputField mInputText = null!;

    [Child("Execute")]
    CButton mExecute = null!;

    public override void Init()
    {
        base.Init();
        mExecute.Clicked.Add(Run);
        mInputText.Submitted.Add(Run);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not GMItem item)
            return;
        mGMName.text = item.Name;
        mInputText.Text = string.Join("; ", item.Commands);
    }

    void Run()
    {
        if (m_data is not GMItem item)
            return;
        Raise(Execute, item.Commands.Count == 1 ? item with { Commands = [mInputText.Text] } : item);
    }
}
