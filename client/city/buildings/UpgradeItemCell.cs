namespace Ordovan.GameLogic.UI;

/// <summary>The subject of a condition for an upgrade: another building, a free crew, or a resource.</summary>
public enum eFromSouce
{
    /// <summary>The upgrade requires a certain level of another building.</summary>
    PreBuild,

    /// <summary>A building crew must be free.</summary>
    BuildQueue,

    /// <summary>The player needs enough of a resource.</summary>
    Resource,
}

/// <summary>One condition of an upgrade.</summary>
public sealed class UpgradeItemCellData : IRowAbout
{
    public object About => (FromSouce, BuildType, BuildID, Resource);

    public eFromSouce FromSouce { get; set; }
    public UPGRADEITEM_STATE State { get; set; }
    public string strIconName { get; set; } = "";
    public string strName { get; set; } = "";
    public string mCondition { get; set; } = "";

    /// <summary>
    /// The time at which a busy crew finishes its work, or 0 if the condition isn't about a crew. The condition shows a
    /// countdown until then.
    /// </summary>
    public long FreeAt { get; set; }

    /// <summary>
    /// The plot of the required building, or of the one that a busy crew works on. 0 if there is none, or if it isn't
    /// known.
    /// </summary>
    public int BuildID { get; set; }
    public int BuildType { get; set; }

    /// <summary>How much of a resource is missing. 0 or less if there is enough.</summary>
    public long Missing { get; set; }

    public ResType Resource { get; set; }

    /// <summary>Whether the icon is the picture of a building, not a sprite.</summary>
    public bool IsBuild { get; set; }

    public bool IsMet => State == UPGRADEITEM_STATE.SATISFY;

    // ---------- not in use

    /// <summary>
    /// The current level of the required building, or of the one that a busy crew works on; 0 for none.
    /// </summary>
    public int BuildLevel { get; set; }
}

/// <summary>
/// A row with one condition of an upgrade. If a building is missing or a crew is busy, the row can have a button that
/// helps the player to fulfil the condition.
/// </summary>
[Layout("UpgradeItemCell")]
public sealed class UpgradeItemCell : ScrollCellBase
{
    /// <summary>
    /// Raised when the player clicks the button of a condition, with its <see cref="UpgradeItemCellData"/>.
    /// </summary>
    public const int UpgradeItemClick = 1001;

    [Child("ResIcon")]
    CImage mResIcon = null!;

    [Child("BuildIcon")]
    CRawImage mBuildIcon = null!;

    [Child("Text")]
    CText mText = null!;

    [Child("State")]
    CStateImage mState = null!;

    [Child("CButton")]
    CButton mButton = null!;

    [Child("CButton/Text")]
    CText mButtonText = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(UpgradeItemClick, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not UpgradeItemCellData data)
            return;
        mResIcon.Owner.SetActive(!data.IsBuild);
        mBuildIcon.Owner.SetActive(data.IsBuild);
        if (data.IsBuild)
            API.UITools.SetRawImage(mBuildIcon, ResourceDefine.BuildPath, data.strIconName);
        else
            mResIcon.ChangeSprite(data.strIconName);
        Countdown.End(mText);
        if (data.FreeAt == 0)
            mText.text = data.mCondition;
        else
            Countdown.Start(mText, data.FreeAt, onChange: remainingSeconds =>
                mText.text = API.Text.GetUIString(
                    "UIQueueUsed",
                    API.Text.GetUIString(data.strName),
                    Wording.PreciseDuration(remainingSeconds)
                )
            );
        mState.ShowCondition(data.IsMet);
        var buttonKey = data.State switch
        {
            UPGRADEITEM_STATE.SPEED_UP
                when BuildFunctionPanelService.IsFunctionSwitchedOn(BuildFunctionPanelService.FUNC_SPEED_UP) =>
                "UISpeedUp",
            UPGRADEITEM_STATE.PRE_BUILD => "UIGoto",
            _ => null,
        };
        mButton.Owner.SetActive(buttonKey is not null);
        if (buttonKey is not null)
            mButtonText.text = API.Text.GetUIString(buttonKey);
    }
}
