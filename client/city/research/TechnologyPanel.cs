/*
 * Shows a snapshot of the player's research, which TechnologyPanelService passes to Fill when the
 * window appears and again when a followed role property or the record of finished technologies
 * changes. Fill reads the running research and the speed bonuses from the role, looks up the
 * details in TechnologyDataService, and rewrites both halves of the window. The two scroll lists
 * build their rows with the cell classes set in OnStart, and TechnologyCell draws one finished
 * technology from the value it receives.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the running research, how fast it goes, and the technologies that the player already has. The player
/// doesn't choose what is researched next.
/// </summary>
[Layout("TechnologyPanel")]
public sealed class TechnologyPanel : FFBasePanel
{
    [Child("Close")]
    CButton mClose = null!;

    [Child("LeftPart/Learn")]
    SceneObject mLearn = null!;

    [Child("LeftPart/Learn/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("LeftPart/Learn/LearnName")]
    CText mLearnName = null!;

    [Child("LeftPart/Learn/LearnDes")]
    CText mLearnDes = null!;

    [Child("LeftPart/Learn/LeftTime")]
    CText mLeftTime = null!;

    [Child("LeftPart/Learn/Slider")]
    Slider mSlider = null!;

    /// <summary>
    /// Takes the place of mLearn while no research is running.
    /// </summary>
    [Child("LeftPart/None")]
    CText mNone = null!;

    [Child("LeftPart/Invest/InvestScrollRect")]
    LoopVerticalScrollRect mInvestScrollRect = null!;

    [Child("RightPart/PushScrollRect")]
    LoopVerticalScrollRect mPushScrollRect = null!;

    [Child("RightPart/None")]
    SceneObject mNoneFinished = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mInvestScrollRect.SetCellClass<SpeedIncCell>();
        mPushScrollRect.SetCellClass<TechnologyCell>();
    }

    /// <param name="finished">The IDs of the technologies that the player has, oldest first.</param>
    public void Fill(IEnumerable<int> finished)
    {
        if (API.DataService.Running<TechnologyDataService>() is not { } technologies)
            return;
        var role = API.Role;
        // Null if the role's current ID matches no technology; this alone decides whether mLearn
        // or mNone is visible.
        var research = technologies.GetScieTechInfo(role.ScieTechID);
        mLearn.SetActive(research is not null);
        mNone.Owner.SetActive(research is null);
        if (research is not null)
        {
            mHeadIcon.ChangeSprite(research.ScieTechIcon);
            mLearnName.text = API.Text.GetUIString(research.ScieTechName);
            mLearnDes.text = technologies.GetTechnologDes(research.ScieTechID);
            ResearchClock.Start(mLeftTime, mSlider, research);
        }
        mInvestScrollRect.Fill(
            new SpeedInc[]
            {
                new("UITechnologyPanel001", role.STAllSpeedAdd), // "All research: +{0}%"
                new("UITechnologyPanel002", role.STProduceSpeedAdd), // "Farming and mining: +{0}%"
                new("UITechnologyPanel003", role.STMilitarySpeedAdd), // "War: +{0}%"
                new("UITechnologyPanel004", role.STInteriorSpeedAdd), // "City: +{0}%"
            }
        );
        // OfType drops the nulls of IDs that have no technology, so there can be fewer rows than
        // IDs. Finished IDs 4, 7, 9 give the rows 9, 7, 4.
        ScieTechInfo[] newestFirst =
        [
            .. finished.Reverse().Select(technologies.GetScieTechInfo).OfType<ScieTechInfo>(),
        ];
        // With a Count of 12, 11 rows give Tech_None and 12 give Tech_All. The text is set even
        // while research runs and mNone is hidden.
        mNone.text = API.Text.GetUIString(newestFirst.Length < technologies.Count ? "Tech_None" : "Tech_All");
        mNoneFinished.SetActive(newestFirst.Length == 0);
        mPushScrollRect.Fill(newestFirst);
    }

    public override void OnDestroy()
    {
        Countdown.End(mLeftTime);
        base.OnDestroy();
    }
}

/// <summary>A technology, with what it brings.</summary>
[Layout("TechnologyCell")]
public sealed class TechnologyCell : ScrollCellBase
{
    [Child("Icon")]
    CImage mIcon = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Des")]
    CText mDes = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        // Any other value, null included, leaves the cell's previous texts and picture in place.
        if (value is not ScieTechInfo technology)
            return;
        mIcon.ChangeSprite(technology.ScieTechIcon);
        mName.text = API.Text.GetUIString(technology.ScieTechName);
        mDes.text = API.DataService.Running<TechnologyDataService>()?.GetTechnologDes(technology.ScieTechID) ?? "";
    }
}
