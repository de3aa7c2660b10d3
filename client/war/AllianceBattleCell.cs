/*
 * Fills one row of the battle list from an AliBattleData and keeps its time bar moving. Init must
 * run before SetData because it builds the two Side objects that SetData fills. SetData stores the
 * battle in mCellInfo and calls OnTimer, which WhenFrame then repeats. The frame and click
 * handlers do nothing while mCellInfo is null, as after ClearData. When a battle is long overdue,
 * OnTimer clears mCellInfo itself and raises an event to the list.
 */
using Common;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The row for a march between two alliances: the attacker on the left, the defender on the right and the progress
/// between them.
/// </summary>
[Layout("AllianceBattleCell")]
public sealed class AllianceBattleCell : ScrollCellBase
{
    /// <summary>
    /// The largest coordinate, inclusive on both axes, that a click on a place accepts.
    /// </summary>
    const int Furthest = 8192;
    const string Unknown = "UI_QuestionMask";

    [Child("Attack")]
    SceneObject mAttack = null!;

    [Child("Defense")]
    SceneObject mDefense = null!;

    [Child("Battle/StartPosition")]
    CButton mStartPosButton = null!;

    [Child("Battle/EndPosition")]
    CButton mEndPosButton = null!;

    [Child("Battle/StartPosition/txtStartCityName")]
    CText mAttackStartCityNameText = null!;

    [Child("Battle/StartPosition/txtStartPos")]
    CText mAttackStartNameText = null!;

    [Child("Battle/StartPosition/sword/txtPos")]
    CText mAttackStartPosText = null!;

    [Child("Battle/EndPosition/txtEndCityName")]
    CText mDefenseStartCityNameText = null!;

    [Child("Battle/EndPosition/txtEndPos")]
    CText mDefenseStartNameText = null!;

    [Child("Battle/EndPosition/sword/txtPos")]
    CText mDefenseStartPosText = null!;

    [Child("Battle/TimeSlide")]
    Slider mTimeSlider = null!;

    [Child("Battle/TimeSlide/value")]
    CText mTimeText = null!;

    Side attacker = null!;
    Side defender = null!;
    AliBattleData? mCellInfo;
    /// <summary>
    /// The seconds last written to mTimeText. OnTimer leaves the text alone while they stay the
    /// same.
    /// </summary>
    long shown;

    /// <summary>
    /// The widgets of one side of the battle. For a building without a player, they show the building's picture instead
    /// of a portrait.
    /// </summary>
    sealed class Side(SceneObject at, SceneObject place)
    {
        /// <summary>
        /// These lookups run once, when the side is built, and don't check for null, so the paths
        /// and widget types must match the layout.
        /// </summary>
        readonly CText name = Text(at, "Name/txtName");
        readonly CText alliance = Text(at, "txtAlliance");
        readonly CText state = Text(at, "txtState");
        readonly CImage head = at.Transform.Find("Head/HeadMask/Head")!.Owner.Get<CImage>()!;
        readonly CPhotoImage masked = at.Transform.Find("Head/HeadMask/MaskHead")!.Owner.Get<CPhotoImage>()!;
        readonly SceneObject face = at.Transform.Find("Head")!.Owner;
        readonly CRawImage building = place.Transform.Find("BuildImg")!.Owner.Get<CRawImage>()!;

        static CText Text(SceneObject at, string path) => at.Transform.Find(path)!.Owner.Get<CText>()!;

        /// <summary>
        /// Sets the visibility of both pictures in each case, not only when it changes, because the
        /// same widgets may have shown another battle before.
        /// </summary>
        public void Show(
            bool hidden,
            string player,
            string alliance,
            string position,
            string placeName,
            string icon,
            int headId,
            int cityType
        )
        {
            var mask = hidden ? API.Text.GetUIString(Unknown) : "";
            // A side without a player, such as a guarded building, goes by the name of its place.
            name.text =
                hidden ? mask
                : player.Length > 0 ? player
                : placeName;
            (this.alliance.text, state.text) = hidden ? (mask, mask) : (alliance, position);
            // A picture alone isn't enough: a city with a valid portrait number still shows the
            // portrait. A bridge or port shows its picture whatever the portrait number is.
            var asPlace = !hidden && icon.Length > 0 && (headId < 0 || cityType is AreaKind.Bridge or AreaKind.Port);
            face.SetActive(!asPlace);
            place.SetActive(asPlace);
            // Both portraits lie under face, so they also vanish when the building's picture
            // replaces it. Of the two, just one is active at a time.
            masked.Owner.SetActive(hidden);
            head.Owner.SetActive(!hidden);
            if (hidden)
                masked.SetTexture("unlock", "Avatar");
            else if (asPlace)
                API.UITools.SetRawImage(building, ResourceDefine.AllianceBuildPath, icon, "default");
            else
                API.UITools.SetPortrait(head, headId);
        }
    }

    public override void Init()
    {
        base.Init();
        // Each side looks up its widgets at once, so mAttack and mDefense must be set by now.
        attacker = new(mAttack, GetChild("AttackByAlliance")!);
        defender = new(mDefense, GetChild("DefenseByAlliance")!);
        // The handlers are added once and read mCellInfo at the time of the click, so they follow
        // the row to its next battle.
        mStartPosButton.Clicked.Add(() =>
        {
            if (mCellInfo is { } battle)
                OnClickGotoHandler(battle.attackStartPos);
        });
        mEndPosButton.Clicked.Add(() =>
        {
            if (mCellInfo is { } battle)
                OnClickGotoHandler(battle.defenseStartPos);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mCellInfo = value as AliBattleData;
        if (mCellInfo is not { } battle)
            return;
        // One hidden place masks both sides, or the visible side would give away who is fighting
        // there.
        var hidden = Hidden(battle.attackStartPos) || Hidden(battle.defenseStartPos);
        var from = GetName(battle.attackCityType, battle.attackStartName, out var fromIcon);
        var to = GetName(battle.defenseCityType, battle.defenseStartName, out var toIcon);
        attacker.Show(
            hidden,
            battle.attackName,
            battle.attackAlli,
            battle.attackJobPosition,
            from,
            fromIcon,
            battle.attackHeadID,
            battle.attackCityType
        );
        defender.Show(
            hidden,
            battle.defenseName,
            battle.defenseAlli,
            battle.defenseJobPosition,
            to,
            toIcon,
            battle.defenseHeadID,
            battle.defenseCityType
        );
        ShowPlace(battle.attackStartPos, from, mAttackStartNameText, mAttackStartCityNameText, mAttackStartPosText);
        ShowPlace(battle.defenseStartPos, to, mDefenseStartNameText, mDefenseStartCityNameText, mDefenseStartPosText);
        // No real count equals this value, so OnTimer must write the text. Without it, a new row
        // whose first battle is already being fought would compare 0 with the initial 0 and stay
        // without text.
        shown = long.MinValue;
        OnTimer(battle);

        void ShowPlace(IntVector2 place, string name, CText called, CText region, CText at)
        {
            // The region is shown even for a hidden battle. Only the place's name and coordinates
            // are masked.
            region.text = API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(place.x, place.y));
            (called.text, at.text) = hidden
                ? (API.Text.GetUIString(Unknown), API.Text.GetUIString(Unknown))
                : (name, Wording.Place(place.x, place.y));
        }
    }

    public override void ClearData()
    {
        base.ClearData();
        mCellInfo = null;
    }

    protected override void WhenFrame()
    {
        if (mCellInfo is { } battle)
            OnTimer(battle);
    }

    /// <summary>Updates the bar with every frame and the text once a second.</summary>
    void OnTimer(AliBattleData battle)
    {
        var remaining = battle.arriveTime - GameTime.GetDoubleServerTimestamp;
        // The march counts as fighting from half a second before its arrival, even if the server
        // hasn't said so yet.
        var isFighting = battle.isFighting || remaining < 0.5;
        // A march from 100 to 200 has 50 seconds left at 150, which gives 1 - 50 / 100 = 0.5. The
        // minimum of 1 avoids a division by zero when both times are equal.
        mTimeSlider.Value = isFighting ? 1 : (float)(1 - remaining / Math.Max(1, battle.arriveTime - battle.startTime));
        var seconds = isFighting ? 0 : (long)Math.Round(remaining);
        if (seconds != shown)
            mTimeText.text = isFighting
                ? API.Text.GetUIString("UI_AllianceWar_11")
                : API.Text.GetUIString("UI_AllianceWar_08", Written(TimeSpan.FromSeconds(seconds)));
        shown = seconds;
        // The server hasn't reported the end of this battle, but it must be over. Have the list leave it out.
        if (remaining > -AllianceBattlePanelService.PatienceSeconds)
            return;
        // Without this, the event would be raised again with each frame until the list replaces
        // the row.
        mCellInfo = null;
        Raise(AllianceBattlePanel.SCROLL_EVENT, AllianceBattlePanel.UPDATE_SCROLL);
    }

    /// <summary>
    /// The largest unit that isn't zero picks the text, and smaller units are passed even if they
    /// are zero. 3725 seconds give TimeType1 with 1, 2 and 5; 59 seconds give TimeType3.
    /// </summary>
    static string Written(TimeSpan time) =>
        time switch
        {
            { Days: > 0 } => API.Text.GetUIString("TimeType0", time.Days, time.Hours, time.Minutes, time.Seconds),
            { Hours: > 0 } => API.Text.GetUIString("TimeType1", time.Hours, time.Minutes, time.Seconds),
            { Minutes: > 0 } => API.Text.GetUIString("TimeType2", time.Minutes, time.Seconds),
            _ => API.Text.GetUIString("TimeType3", time.Seconds),
        };

    static bool Hidden(IntVector2 place) => RuinsBattleDataService.Hides(place.x, place.y);

    // ---------- names of places

    /// <summary>Returns the name of the place that one side of the battle comes from, and its picture.</summary>
    /// <param name="icon">The name of the place's picture. It is empty if there is none, as for a player's own
    /// land.</param>
    public string GetName(int cityType, string param, out string icon)
    {
        // The numbers of the pictures don't follow the kinds evenly: 123 gives res_T5 but 125
        // gives res_T3. The two ranges continue the series: 126 to 130 give res_T6 to res_T10, and
        // 143 to 147 give res_T11 to res_T15.
        icon = cityType switch
        {
            117 or 121 => "res_T1",
            122 => "res_T2",
            123 => "res_T5",
            124 => "res_T4",
            125 => "res_T3",
            >= 126 and <= 130 => "res_T" + (cityType - 120),
            >= 143 and <= 147 => "res_T" + (cityType - 132),
            AreaKind.Bridge => "res_181",
            AreaKind.Port => "res_185",
            >= 1 and <= 8 or 16 or 255 => "res_C2",
            >= AreaKind.FirstWonder and <= AreaKind.LastWonder => "res_Q" + cityType,
            GreatPlaces.Gold or >= GreatPlaces.FirstYard and <= GreatPlaces.LastYard => "res_Land" + cityType,
            _ => "",
        };
        // The kind also decides how param is read: bridges and ports ignore it, cities look it up
        // as a city name, and the numbered buildings pass it through ProcessBuildName alone.
        switch (cityType)
        {
            case AreaKind.Bridge:
                return API.Text.GetUIString("Redeploy_Bridge");
            case AreaKind.Port:
                return API.Text.GetUIString("Redeploy_Port");
            case >= 1 and <= 8 or 16 or 255:
                return GetCityString(param);
            case 117 or >= 121 and <= 130 or >= 143 and <= 147:
                return API.ChatDataTool.ProcessBuildName(param);
        }
        var name = API.Text.GetRegionString(API.ChatDataTool.ProcessBuildName(param));
        // A text that comes back unchanged counts as no name, so that the raw parameter isn't
        // shown to the player.
        return name == param ? "" : name;
    }

    public string GetCityString(string param)
    {
        // If the city lookup returns its input unchanged, param is tried as the key of a region's
        // text instead.
        var name = API.UITools.GetCityName(param);
        return name == param ? API.Text.GetRegionString(param) : name;
    }

    static void OnClickGotoHandler(IntVector2 pos)
    {
        // If either coordinate is out of range, the whole position is replaced: (9000, 5) becomes
        // (0, 0), not (8192, 5).
        if (pos.x is < 0 or > Furthest || pos.y is < 0 or > Furthest)
            pos = default;
        // Checked after the replacement, so it applies to the tile that the map would really go
        // to.
        if (!Hidden(pos))
            API.GoToTools.GoToTile(pos);
    }
}
