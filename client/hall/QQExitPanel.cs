namespace Ordovan.GameLogic.UI;

/// <summary>The question whether to quit, with suggestions of what the player could still do.</summary>
[Layout("QQExitPanel")]
public sealed class QQExitPanel : FFBasePanel
{
    /// <summary>Raised when the player wants to quit.</summary>
    public const int Leave = 1;

    /// <summary>Raised with the suggestion that the player has clicked.</summary>
    public const int Go = 20001;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("FF/Yes")]
    CButton mYesBtn = null!;

    [Child("FF/No")]
    CButton mNoBtn = null!;

    [Child("FF/Hint")]
    CText mHint = null!;

    [Child("FF/Scroll")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mNoBtn.Clicked.Add(Close);
        mYesBtn.Clicked.Add(() => Raise(Leave));
        mLoopVerticalScrollRect.SetCellClass<QQTaskItemCell>();
        Forward(mLoopVerticalScrollRect, QQTaskItemCell.Go, Go);
    }

    public void Fill(List<DQQTaskInfo> hints)
    {
        mHint.Owner.SetActive(hints.Count > 0);
        mHint.text = API.Text.GetUIString(HeadInfoPanelService.InTutorial ? "UI_Hall_Guided" : "UI_Hall_Worth");
        mLoopVerticalScrollRect.Fill(hints);
    }
}

/// <summary>A suggestion of what the player could still do today. Its button is disabled during the tutorial.</summary>
[Layout("QQTaskItemCell")]
public sealed class QQTaskItemCell : ScrollCellBase
{
    /// <summary>Raised with the <see cref="DQQTaskInfo"/> of the row when the player clicks its button.</summary>
    public const int Go = 20001;

    [Child("GoBtn")]
    CButton mGoBtn = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Desc")]
    CText mDesc = null!;

    public override void Init()
    {
        base.Init();
        mGoBtn.Clicked.Add(() => Raise(Go, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DQQTaskInfo hint)
            return;
        mName.text = API.Text.GetUIString(hint.TaskName);
        mDesc.text = API.Text.GetUIString(hint.TaskDes);
        // Disable the button during the tutorial. The text above the list explains why.
        mGoBtn.Interactable = !HeadInfoPanelService.InTutorial;
    }
}
