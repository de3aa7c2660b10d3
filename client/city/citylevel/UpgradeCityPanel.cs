namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with a city's level, what the next one brings and requires, and the button that starts or cancels the
/// work.
/// </summary>
[Layout("UpgradeCityPanel")]
public sealed class UpgradeCityPanel : IPanel
{
    /// <summary>Raised when the player starts or cancels the upgrade of the city.</summary>
    public const int UpgradeCityPanelUpgradeEvent = 1001;

    [Child("Close")]
    CButton mClose = null!;

    [Child("NameLevel")]
    CText mNameLevel = null!;

    [Child("Left/Icon")]
    CImage mIcon = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("NextLevel")]
    SceneObject mNext = null!;

    [Child("NextLevel/NextLevel")]
    CText mNextLevel = null!;

    [Child("NextLevel/Item/BuffDes")]
    CText mBuffDes = null!;

    [Child("NextLevel/LoopScrollRect")]
    LoopVerticalScrollRect mConditions = null!;

    [Child("NextLevel/CButton")]
    LateButton mButton = null!;

    [Child("NextLevel/CButton/Text")]
    CText mButtonText = null!;

    [Child("NextLevel/CButton/Timer")]
    CText mTimer = null!;

    [Child("MaxLevel")]
    SceneObject mMaxLevel = null!;

    Vector2 textPosition;
    string city = "";

    /// <summary>The button that starts the work, and cancels it while it is running.</summary>
    public SceneObject Button => mButton.Owner;

    public override void OnStart()
    {
        base.OnStart();
        textPosition = mButtonText.Box.AnchoredPosition;
        mClose.Clicked.Add(Close);
        mButton.Clicked.Add(() => Raise(UpgradeCityPanelUpgradeEvent));
        mConditions.SetCellClass<UpgradeItemCell>();
        mConditions.On(UpgradeItemCell.UpgradeItemClick, GoToCastle);
    }

    public void FreshUIData(UpgradeCityPanelData data)
    {
        if (data.mUpgradeCityLevelData is not { } level)
            return;
        city = data.cityID;
        mNext.SetActive(!level.IsHighest);
        mMaxLevel.SetActive(level.IsHighest);
        mNameLevel.text = API.Text.GetUIString("UpgradeCityPanel002", level.ID); // "City level {0}"
        mNextLevel.text = API.Text.GetUIString("UIBuildUpGrade1", data.level + 1); // "Level {0}"
        mDes.text = API.Text.GetUIString(level.CurrentDes, level.Walls);
        mBuffDes.text = API.Text.GetUIString(
            level.NextDes,
            Tables.Get<UpgradeCitySerializer>()?.GetUpgradeCityInfoByID(level.ID + 1)?.Walls
        );
        // Show the city as on the map, where its picture depends on the level of its castle.
        mIcon.OverrideSprite = MapSprites.GetCity(
            API.Role.OuterCityStyle,
            API.DataService.Running<CityInfoService>()?.Find(city)?.Level ?? 1
        );
        var conditions = UpgradeConditions.ListConditions(level, data.CastleLevel);
        mConditions.Fill(conditions);

        var isWorking = data.IsWorking;
        mButton.Meaning = isWorking;
        mButton.LooksDisabled = !isWorking && !conditions.TrueForAll(static condition => condition.IsMet);
        // "Under construction" / "Upgrade"
        mButtonText.text = API.Text.GetUIString(isWorking ? "BuildDetail004" : "UIFacility2");
        mButtonText.Box.AnchoredPosition = isWorking ? textPosition : default;
        if (isWorking)
            Countdown.Start(mTimer, data.UpgradeTime, () => mTimer.text = "");
        else
        {
            Countdown.End(mTimer);
            mTimer.text = "";
        }
    }

    void GoToCastle()
    {
        if (API.DataService.Running<CityInfoService>()?.GetCityByUID(city) is not null)
            API.GoToTools.GoToBuilding(city: city);
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UpgradeCity_Outpost"));
    }
}
