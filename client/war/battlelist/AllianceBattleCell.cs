/*
 * Shows one battle as a list row, with a bar and a text that count down to its arrival. Init
 * creates the two Side objects, so it must run before SetData, which stores the battle, works out
 * place names and pictures, and passes them to both sides. From then on WhenFrame calls OnTimer
 * with the stored battle until ClearData or the end of the battle sets it to null. A battle that
 * is overdue makes the row raise an event, on which AllianceBattlePanel refills its list.
 */
using static Common.CityType;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The row for an attack by or on the player's alliance: the attacker on the left, the defender on the right and the
/// progress between them.
/// </summary>
[Layout("AllianceBattleCell")]
public sealed class AllianceBattleCell : ScrollCellBase
{
    const string UnknownText = "UI_QuestionMask";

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
    /// <summary>
    /// The battle on show, or null for an empty row. The timer and both position buttons check it,
    /// so setting it to null is enough to stop them.
    /// </summary>
    AliBattleData? mCellInfo;
    /// <summary>
    /// The seconds that the text shows now, kept so that the text is rebuilt only when they change.
    /// </summary>
    long shownSeconds;

    /// <summary>
    /// The widgets of one side of the battle. For bridges, ports and buildings without a player, they show the
    /// building's picture instead of a portrait.
    /// </summary>
    sealed class Side(SceneObject root, SceneObject buildingRoot)
    {
        readonly CText name = GetText(root, "Name/txtName");
        readonly CText alliance = GetText(root, "txtAlliance");
        readonly CText state = GetText(root, "txtState");
        readonly CImage head = root.Transform.Find("Head/HeadMask/Head")!.Owner.Get<CImage>()!;
        readonly CPhotoImage masked = root.Transform.Find("Head/HeadMask/MaskHead")!.Owner.Get<CPhotoImage>()!;
        /// <summary>
        /// The parent of both the portrait and the mask, so switching it off hides the two
        /// together. The building's picture hangs under a separate root.
        /// </summary>
        readonly SceneObject face = root.Transform.Find("Head")!.Owner;
        readonly CRawImage building = buildingRoot.Transform.Find("BuildImg")!.Owner.Get<CRawImage>()!;

        static CText GetText(SceneObject root, string path) => root.Transform.Find(path)!.Owner.Get<CText>()!;

        /// <param name="icon">The picture of the building, or empty if there is none.</param>
        public void Show(bool isHidden, AllianceBattleSide side, string placeName, string icon)
        {
            var questionMark = isHidden ? API.Text.GetUIString(UnknownText) : "";
            if (isHidden)
                name.text = questionMark;
            else
                name.text = side.Player.Length > 0 ? side.Player : placeName;
            alliance.text = isHidden ? questionMark : side.Alliance;
            state.text = isHidden ? questionMark : AliBattleData.ParsePosName(side.Office, side.Alliance);
            // A picture needs a visible place and an icon. A negative portrait number then selects
            // it, while bridges and ports use it even if the side has a valid portrait.
            var showsBuilding =
                !isHidden
                && icon.Length > 0
                && (side.Portrait < 0 || side.PlaceKind is CONF_CITY_TYPE_BRIDGE or CONF_CITY_TYPE_PORT);
            // Each switch is set both ways on every call, because the row may have shown another
            // kind of battle before. A hidden side never shows a building, so its face stays
            // active and the mask appears inside it.
            face.SetActive(!showsBuilding);
            buildingRoot.SetActive(showsBuilding);
            masked.Owner.SetActive(isHidden);
            head.Owner.SetActive(!isHidden);
            if (isHidden)
                masked.SetTexture("unlock", "Avatar");
            else if (showsBuilding)
                API.UITools.SetRawImage(building, ResourceDefine.AllianceBuildPath, icon);
            else
                API.UITools.SetPortrait(head, side.Portrait);
        }
    }

    public override void Init()
    {
        base.Init();
        attacker = new(mAttack, GetChild("AttackByAlliance")!);
        defender = new(mDefense, GetChild("DefenseByAlliance")!);
        // The handlers are added once and read the battle at the time of the click, so they follow
        // whatever the row shows by then.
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
        // Null or a value of another type empties the row. The method then returns without
        // touching the widgets below.
        mCellInfo = value as AliBattleData;
        if (mCellInfo is not { } battle)
            return;
        // One hidden place is enough to mask both sides, including the names and coordinates of
        // both places.
        var isHidden = IsHidden(battle.attackStartPos) || IsHidden(battle.defenseStartPos);
        var attackPlaceName = GetName(battle.Attacker.PlaceKind, battle.Attacker.PlaceName, out var attackIcon);
        var defensePlaceName = GetName(battle.Defender.PlaceKind, battle.Defender.PlaceName, out var defenseIcon);
        attacker.Show(isHidden, battle.Attacker, attackPlaceName, attackIcon);
        defender.Show(isHidden, battle.Defender, defensePlaceName, defenseIcon);
        ShowPlace(
            battle.attackStartPos,
            attackPlaceName,
            mAttackStartNameText,
            mAttackStartCityNameText,
            mAttackStartPosText
        );
        ShowPlace(
            battle.defenseStartPos,
            defensePlaceName,
            mDefenseStartNameText,
            mDefenseStartCityNameText,
            mDefenseStartPosText
        );
        // No real countdown has this value, so the OnTimer call below writes the text even if the
        // previous battle had the same seconds left.
        shownSeconds = long.MinValue;
        OnTimer(battle);

        void ShowPlace(IntVector2 tile, string name, CText nameText, CText regionText, CText positionText)
        {
            // The region is shown even for a hidden battle; only the name and the coordinates
            // become question marks.
            regionText.text = WorldMapManager.ProvinceNameAt(tile.x, tile.y);
            nameText.text = isHidden ? API.Text.GetUIString(UnknownText) : name;
            positionText.text = isHidden ? API.Text.GetUIString(UnknownText) : Wording.Place(tile.x, tile.y);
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
        // Less than half a second would round to 0, so the row already says that the fight is on
        // instead of counting down to nothing.
        var isFighting = battle.isFighting || remaining < 0.5;
        // The bar shows the part of the march that is done: with a start at 1000, an arrival at
        // 1100 and 25 seconds left, it is 1 - 25 / 100 = 0.75. The minimum of 1 avoids a division
        // by zero if both times are equal.
        mTimeSlider.Value = isFighting ? 1 : (float)(1 - remaining / Math.Max(1, battle.arriveTime - battle.startTime));
        var seconds = isFighting ? 0 : (long)Math.Round(remaining);
        if (seconds != shownSeconds)
            mTimeText.text = isFighting
                ? API.Text.GetUIString("UI_AllianceWar_11") // "Fighting"
                // "Arrives in {0}"
                : API.Text.GetUIString("UI_AllianceWar_08", FormatTime(TimeSpan.FromSeconds(seconds)));
        shownSeconds = seconds;
        // RunningBattles in the service drops battles at this same limit, so the refill requested
        // below really leaves this one out. Keep both on the same constant.
        if (remaining > -AllianceBattlePanelService.MaxReportDelaySeconds)
            return;
        // The server hasn't reported the end of this battle, but it must be over. Have the list leave it out.
        mCellInfo = null;
        Raise(AllianceBattlePanel.SCROLL_EVENT, AllianceBattlePanel.UPDATE_SCROLL);
    }

    /// <summary>
    /// The largest unit that isn't zero picks the text, so 3725 seconds give 1, 2 and 5 with
    /// "TimeType1". Days must be tested first, because Hours holds only what is left after whole
    /// days.
    /// </summary>
    static string FormatTime(TimeSpan time) =>
        time switch
        {
            // "{0} d {1} h {2} min {3} s"
            { Days: > 0 } => API.Text.GetUIString("TimeType0", time.Days, time.Hours, time.Minutes, time.Seconds),
            // "{0} h {1} min {2} s"
            { Hours: > 0 } => API.Text.GetUIString("TimeType1", time.Hours, time.Minutes, time.Seconds),
            { Minutes: > 0 } => API.Text.GetUIString("TimeType2", time.Minutes, time.Seconds), // "{0} min {1} s"
            _ => API.Text.GetUIString("TimeType3", time.Seconds),
        };

    static bool IsHidden(IntVector2 tile) => Island.IsHidden(tile.x, tile.y);

    // ---------- names of places

    /// <summary>Returns the name of one side's place in the battle, and its picture.</summary>
    /// <param name="icon">The name of the place's picture. It is empty if there is none, as for a player's own
    /// land.</param>
    public string GetName(CityType type, string param, out string icon)
    {
        // Set before the early returns below, so every kind of place gets its picture.
        icon = GetIcon(type);
        if (type == CONF_CITY_TYPE_BRIDGE)
            return API.Text.GetUIString("Redeploy_Bridge");
        if (type == CONF_CITY_TYPE_PORT)
            return API.Text.GetUIString("Redeploy_Port");
        if (IsCity(type))
            return GetCityString(param);
        if (IsAllianceBuilding(type))
            return API.ChatDataTool.ProcessBuildName(param);
        var name = API.Text.GetRegionString(API.ChatDataTool.ProcessBuildName(param));
        // A result equal to the key counts as a missing text, and the name stays empty rather than
        // showing the raw key.
        return name == param ? "" : name;
    }

    /// <summary>
    /// The first matching arm wins. In the two ranges the number follows the enum's order:
    /// CONF_CITY_TYPE_WARNNING gives "res_T6" and the next value "res_T7", so inserting a value
    /// there shifts the pictures after it.
    /// </summary>
    static string GetIcon(CityType type) =>
        type switch
        {
            CONF_CITY_TYPE_SEA_FORT or CONF_CITY_TYPE_FORT => "res_T1",
            CONF_CITY_TYPE_PRODUCT => "res_T2",
            CONF_CITY_TYPE_ARENA => "res_T3",
            CONF_CITY_TYPE_INFO => "res_T4",
            CONF_CITY_TYPE_CASTLE => "res_T5",
            // From here on, the pictures have the same order as the buildings.
            >= CONF_CITY_TYPE_WARNNING and <= CONF_CITY_TYPE_RES_HOLY => "res_T"
                + (6 + (type - CONF_CITY_TYPE_WARNNING)),
            >= CONF_CITY_TYPE_WAR_WARNNING and <= CONF_CITY_TYPE_BARRACKS => "res_T"
                + (11 + (type - CONF_CITY_TYPE_WAR_WARNNING)),
            CONF_CITY_TYPE_BRIDGE => "res_181",
            CONF_CITY_TYPE_PORT => "res_185",
            _ when IsCity(type) => "res_C2",
            _ when type.IsWonder() => "res_Q" + (int)type,
            (CityType)GreatPlaces.Gold or >= (CityType)GreatPlaces.FirstYard and <= (CityType)GreatPlaces.LastYard =>
                "res_Land" + (int)type,
            _ => "",
        };

    static bool IsCity(CityType type) =>
        type is >= CONF_CITY_TYPE_C_0 and <= CONF_CITY_TYPE_S or CONF_CITY_TYPE_ISLAND or CONF_CITY_TYPE_BLOCK;

    /// <summary>
    /// "and" binds more tightly than "or", so this means the sea fort or either of two ranges. A
    /// new enum value inside a range counts as an alliance building too.
    /// </summary>
    static bool IsAllianceBuilding(CityType type) =>
        type
            is CONF_CITY_TYPE_SEA_FORT
                or >= CONF_CITY_TYPE_FORT
                and <= CONF_CITY_TYPE_RES_HOLY
                or >= CONF_CITY_TYPE_WAR_WARNNING
                and <= CONF_CITY_TYPE_BARRACKS;

    /// <summary>Returns the name of a city or, if there is none for this text key, that of a region.</summary>
    public string GetCityString(string param)
    {
        var name = API.UITools.GetCityName(param);
        return name == param ? API.Text.GetRegionString(param) : name;
    }

    /// <summary>
    /// Moves the map to the tile. The check for hidden tiles comes after the replacement, so it
    /// also covers the corner (0, 0); a click on a hidden tile does nothing.
    /// </summary>
    static void OnClickGotoHandler(IntVector2 pos)
    {
        // Show the corner of the map instead of a place outside of it.
        if (!AreaGrid.IsOnMap(pos.x, pos.y))
            pos = default;
        if (!IsHidden(pos))
            API.GoToTools.GoToTile(pos);
    }
}
