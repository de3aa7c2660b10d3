namespace Ordovan.GameLogic.UI;

/// <summary>
/// The dialogue of an affair. It shows the other person's latest line or, after a click, the options for the player's
/// answer. The earlier lines are beside the speaker.
/// </summary>
[Layout("DailyTaskPanel")]
public sealed class DailyTaskPanel : FFBasePanel
{
    /// <summary>Raised with the id of the option that the player has chosen.</summary>
    public const int OnSelectOption = 10001;

    /// <summary>Raised when the player clicks for the next line of the conversation.</summary>
    public const int OnNext = 10002;

    static readonly Vector2 choiceSize = new(780, 50);
    const float HeadHeight = 112;

    [Child("FF")]
    SceneObject mRoot = null!;

    [Child("FF/Background")]
    CRawImage mBackground = null!;

    [Child("FF/Next")]
    CButton mNext = null!;

    [Child("FF/Person")]
    CRawImage mPerson = null!;

    [Child("FF/History")]
    LoopVerticalScrollRect mHistory = null!;

    [Child("FF/Talk/Frame")]
    CButton mFrame = null!;

    [Child("FF/Talk/Text")]
    CText mText = null!;

    [Child("FF/Talk/Name/Content")]
    CText mName = null!;

    [Child("FF/Talk/Player")]
    SceneObject mPlayer = null!;

    [Child("FF/Talk/Player/Head")]
    CImage mHead = null!;

    [Child("FF/Talk/Player/Frame")]
    CImage mHeadFrame = null!;

    [Child("FF/Talk/Choices")]
    LoopVerticalScrollRect mChoices = null!;

    [Child("FF/Boom")]
    CButton mBoom = null!;

    [Child("FF/Boom/Text")]
    CText mBoomText = null!;

    [Child("FF/Stable")]
    CButton mStable = null!;

    [Child("FF/Stable/Text")]
    CText mStableText = null!;

    [Child("FF/Close")]
    CButton mClose = null!;

    /// <summary>What the dialogue shows now. It decides what a click on the text does.</summary>
    enum Stage
    {
        /// <summary>The options that the player can choose. A click on the text only updates them.</summary>
        Choice,

        /// <summary>A line of the other person. A click shows the next one.</summary>
        Line,

        /// <summary>The last line of the other person. A click closes the window.</summary>
        LastLine,
    }

    /// <summary>
    /// The index of the other person's latest line or, while the player can choose an answer, of the first option below
    /// that line.
    /// </summary>
    int mDialogIndex;

    Stage stage;

    public SceneObject Choices => mChoices.Owner;

    public override void OnStart()
    {
        base.OnStart();
        // Stay hidden until there is a line to show.
        mRoot.SetActive(false);
        mHistory.SetCellClass<DailyAffairsItem>();
        mChoices.SetCellClass<ChatChosenScrollCell>();
        mChoices.On<ChatChosenScrollCellData>(ChatChosenScrollCell.ON_CLICK_ITEM, option =>
            Raise(OnSelectOption, option.Index)
        );
        mNext.Clicked.Add(OnClickRefreshNextDialogue);
        mFrame.Clicked.Add(OnClickRefreshNextDialogue);
        mClose.Clicked.Add(Close);
        mBoom.Clicked.Add(AssistInteractPanel.ExplainCityValues);
        mStable.Clicked.Add(AssistInteractPanel.ExplainCityValues);
        Subscriptions.Follow(RolePropertyManager.CITYBOOM, ShowCityValues, now: true);
        Subscriptions.Follow(RolePropertyManager.CITYSTABLE, ShowCityValues);
    }

    /// <summary>Shows the prosperity and public order of the player's cities. Affairs don't change them.</summary>
    void ShowCityValues()
    {
        mBoomText.text = Wording.Amount(API.Role.CityBoom);
        mStableText.text = Wording.Amount(API.Role.CityStable);
    }

    void OnClickRefreshNextDialogue()
    {
        if (stage == Stage.LastLine)
        {
            Close();
            return;
        }
        if (stage == Stage.Line)
            mDialogIndex++;
        // Drop further clicks on this line, so that a double-click doesn't skip the next one.
        Pointers.CancelTaps(mRoot);
        Raise(OnNext);
    }

    /// <summary>
    /// Shows the other person's latest line or the options that the player can choose, and the earlier lines beside it.
    /// </summary>
    public void FreshPanel(List<DailyAffairsItemData> lines)
    {
        if (lines.Count == 0)
            return;
        if (!mRoot.ActiveSelf)
        {
            mRoot.SetActive(true);
            CDialogPanel.ShowPicture(mPerson, lines[0].Name);
            CDialogPanel.ShowPicture(mBackground, lines[0].BackGround);
        }
        // A dialogue that was interrupted continues with the last question. After a choice of the player, the other
        // person's latest line follows.
        mDialogIndex = Math.Max(mDialogIndex, lines.FindLastIndex(static line => !line.CanChoose));
        var currentLine = lines[mDialogIndex];
        var isChoice = currentLine.CanChoose;
        if (isChoice)
            stage = Stage.Choice;
        else
            stage = mDialogIndex < lines.Count - 1 ? Stage.Line : Stage.LastLine;
        mText.text = isChoice ? "" : API.Text.GetStringPlus(currentLine.Context);
        mName.text = isChoice ? API.Role.Name : API.Text.GetNameString(currentLine.Name);
        mPlayer.SetActive(isChoice);
        API.UITools.SetPortrait(mHead, API.Role.RoleIconID);
        API.UITools.SetHeadFrame(mHeadFrame, API.Role.HeadFrame, HeadHeight);
        mHistory.SetObjectsToFill(lines.Take(mDialogIndex).ToList());
        mHistory.RefillCellsFromEnd();
        // Hide the list when it is empty, because it would catch clicks on the text.
        Choices.SetActive(isChoice);
        mChoices.Fill(
            isChoice
                ? lines
                    .Skip(mDialogIndex)
                    .Select(static line => new ChatChosenScrollCellData(line.Context, line.OptionID, choiceSize))
                    .ToList()
                : []
        );
    }
}

/// <summary>
/// An earlier line in a bubble that fits its text. The player's own lines are on the right, with portrait and name. The
/// other speaker's portrait is beside the list.
/// </summary>
[Layout("DailyAffairsItem")]
public sealed class DailyAffairsItem : ScrollCellBase
{
    const float MaxWidth = 470;
    const float SidePadding = 36;

    /// <summary>The extra width of a bubble. Without it, a rounding error could wrap the text.</summary>
    const float SpareWidth = 2;
    const float Gap = 10;
    const float NameHeight = 24;
    const float HeadHeight = 56;

    [Child("Other")]
    CImage mOther = null!;

    [Child("Other/Text")]
    CText mOtherText = null!;

    [Child("Own")]
    CImage mOwn = null!;

    [Child("Own/Text")]
    CText mOwnText = null!;

    [Child("Player")]
    SceneObject mPlayer = null!;

    [Child("Player/Head")]
    CImage mHead = null!;

    [Child("Player/Frame")]
    CImage mFrame = null!;

    [Child("Player/Name")]
    CText mName = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DailyAffairsItemData line)
            return;
        mOther.Owner.SetActive(!line.Self);
        mOwn.Owner.SetActive(line.Self);
        mPlayer.SetActive(line.Self);
        if (line.Self)
        {
            API.UITools.SetPortrait(mHead, API.Role.RoleIconID);
            API.UITools.SetHeadFrame(mFrame, API.Role.HeadFrame, HeadHeight);
            mName.text = line.Name;
        }
        var (bubble, text) = line.Self ? (mOwn, mOwnText) : (mOther, mOtherText);
        text.text = API.Text.GetStringPlus(line.Context);
        bubble.Box.Size = bubble.Box.Size with
        {
            X = Math.Min(MaxWidth, text.preferredWidth + SidePadding + SpareWidth),
        };
        bubble.Box.Size = bubble.Box.Size with { Y = text.preferredHeight + SidePadding / 2 };
        var height = line.Self ? Math.Max(HeadHeight, bubble.Box.Size.Y + NameHeight) : bubble.Box.Size.Y;
        ResetItemSize(new(((CanvasRect)Transform).Size.X, height + Gap));
    }
}
