namespace Ordovan.GameLogic.UI;

/// <summary>
/// The list of the player's cities after the loss of the main city. It also says how that happened and what was looted.
/// The console can open the list without a loss, for tests.
/// </summary>
[Layout("CityPanle")]
public sealed class CityPanle : IPanel
{
    /// <summary>Raised when the player wants to move the main city to a free place that the server chooses.</summary>
    public const int Vargant = 10003;

    /// <summary>Raised when the player wants to move the main city to another region.</summary>
    public const int AnotherRegion = 10004;

    const int ResourceKinds = 4;

    // The margins of the list. They depend on whether the text about a loss and the buttons are shown.
    const float TopMargin = 88;
    const float TopMarginWithLoss = 150;
    const float BottomMargin = 26;
    const float BottomMarginWithButtons = 86;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame/ButtonVargant")]
    CButton mVargantButton = null!;

    [Child("UIFrame/ButtonRegion")]
    CButton mRegionButton = null!;

    [Child("UIFrame/VargantCD")]
    CText mVargantCDText = null!;

    [Child("UIFrame/ShowInfo")]
    SceneObject mShowInfo = null!;

    [Child("UIFrame/ShowInfo/Text1")]
    CText mInfo = null!;

    [Child("UIFrame/ShowInfo/Text2")]
    CText mText2 = null!;

    [Child("UIFrame/VerticalScrollRect")]
    LoopVerticalScrollRect mVerticalScrollRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mVerticalScrollRect.SetCellClass<CityItemCell>();
        Forward(mVerticalScrollRect, CityItemCell.JumpTo);
        Forward(mVerticalScrollRect, CityItemCell.SetMainCity);
        mVargantButton.Owner.SetActive(API.Role.IsNewWorld);
        mVargantButton.Clicked.Add(() => Raise(Vargant));
        mRegionButton.Owner.SetActive(API.Role.IsNewWorld);
        mRegionButton.Clicked.Add(() => Raise(AnotherRegion));
        mVargantCDText.Owner.SetActive(false);
    }

    public void UpdateCityView(List<CityItemCellData> cities)
    {
        mVerticalScrollRect.Fill(cities);
        ShowLoss();
        ShowWanderCooldown();
        ShowRegionCooldown();
    }

    void ShowLoss()
    {
        var role = API.Role;
        var isCityLost = !role.IsMainCityExist;
        mShowInfo.SetActive(isCityLost);
        var list = mVerticalScrollRect.Box;
        list.OffsetMax = list.OffsetMax with { Y = -(isCityLost ? TopMarginWithLoss : TopMargin) };
        list.OffsetMin = list.OffsetMin with { Y = role.IsNewWorld ? BottomMarginWithButtons : BottomMargin };
        mInfo.text =
            role.LostCityReason == LostCityReasonType.LOST_REASON_RUIN
                ? API.Text.GetUIString("UILoseCityByRuinsBattle")
                : API.Text.GetUIString("UIMyCity002", GetConquerorName(role)); // "{0} broke through your walls. Your…"
        var loot = FormatLoot(role.LostResInfo);
        mText2.text = loot.Length == 0 ? "" : $"{API.Text.GetUIString("UIMyCity007")} {loot}"; // "The attacker…"
    }

    /// <summary>
    /// Returns the name of the player who took the main city, or a question mark when that is secret.
    /// </summary>
    static string GetConquerorName(RolePropertyManager role) =>
        Island.IsHidden(role.OldMainCityPos.x, role.OldMainCityPos.y)
            ? API.Text.GetUIString("UI_QuestionMask")
            : role.OccupyMainCity;

    /// <summary>Returns the looted resources as text, without those of which nothing was taken.</summary>
    public static string FormatLoot(string amounts)
    {
        var parts = amounts.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != ResourceKinds)
            return "";
        return Wording.List(
            parts
                .Select(static (part, kind) => (Kind: kind + 1, Amount: (long)Tolerant.Float(part)))
                .Where(static part => part.Amount > 0)
                .Select(static part =>
                    $"{API.Text.GetUIString($"CarryResType_{part.Kind}")} {Wording.Amount(part.Amount)}"
                )
        );
    }

    /// <summary>
    /// Disables the button that moves the main city to a free place during its cooldown, and shows the time left.
    /// </summary>
    void ShowWanderCooldown()
    {
        var mustWait = API.Role.VagrantTime > GameTime.GetServerTimestamp;
        mVargantButton.Interactable = !mustWait;
        mVargantCDText.Owner.SetActive(mustWait && mVargantButton.Owner.ActiveSelf);
        Countdown.End(mVargantCDText);
        if (mustWait)
            Countdown.Start(mVargantCDText, API.Role.VagrantTime, ShowWanderCooldown, remainingSeconds =>
                mVargantCDText.text = API.Text.GetUIString("UIRedeployCD", Countdown.Write(remainingSeconds))
            );
    }

    /// <summary>
    /// Greys out the button for another region during its cooldown. A click on it then says how long to wait.
    /// </summary>
    void ShowRegionCooldown()
    {
        var cooldownEnd = API.Role.NextMigrateTime;
        mRegionButton.LooksDisabled = cooldownEnd > GameTime.GetServerTimestamp;
        if (mRegionButton.LooksDisabled)
            Countdown.Start(mRegionButton, cooldownEnd, ShowRegionCooldown, static _ => { });
    }
}
