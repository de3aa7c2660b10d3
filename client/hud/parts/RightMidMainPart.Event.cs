namespace Ordovan.GameLogic.UI;

// The tip about the current special event, with the remaining time.
public sealed partial class RightMidMainPart
{
    const string RuinsIcon = "UI_BuildFunc_State_RuinsBattle";
    const string HelpIcon = "UI_InnerBuildFunc_Help";

    // How many buttons have room above the hint: two rows on the world map, and one long row in the city.
    const int MaxButtonsOnMap = 8;
    const int MaxButtonsInCity = 7;

    /// <summary>The height of a row in the group of buttons above the hint.</summary>
    const float RowHeight = 71;

    Vector2 defaultTipPosition;

    [Child("LayoutGroup", Optional = true)]
    CanvasRect? mLayoutGroup;

    [Child("RuinsBattleTips")]
    CanvasRect mRuinsBattleTips = null!;

    [Child("maincitynode/ButtonsPlace")]
    CanvasRect mButtonsPlace = null!;

    [Child("maincitynode/TipsPlace")]
    CanvasRect mTipsPlace = null!;

    [Child("RuinsBattleTips/Type1", Optional = true)]
    SceneObject? mTip;

    [Child("RuinsBattleTips/Type1/bg", Optional = true)]
    CButton? mBtnTip;

    [Child("RuinsBattleTips/Type1/Text", Optional = true)]
    CText? mTipText;

    [Child("RuinsBattleTips/Type1/icon", Optional = true)]
    CImage? mTipIcon;

    void StartEventTip()
    {
        Place(mLayoutGroup, mButtonsPlace);
        Place(mRuinsBattleTips, mTipsPlace);
        defaultTipPosition = mRuinsBattleTips.AnchoredPosition;
        mTip?.SetActive(false);
        Click(mBtnTip, MainPanel.CLICK_RUINS_BATTLE);
        Listen<SpecialEvent, long>(EventDefine.RuinsBattleOpenEvent, OnRuinsBattleOpen);
    }

    /// <summary>
    /// Moves a part of the layout to its place in the city. On the world map, it stays below the minimap.
    /// </summary>
    void Place(CanvasRect? part, CanvasRect inCity)
    {
        if (part is null)
            return;
        var position = part.AnchoredPosition;
        var size = part.SizeDelta;
        // Restore the position, because the main screen of the next scene uses the same layout object.
        AtEnd(() => (part.AnchoredPosition, part.SizeDelta) = (position, size));
        if (!InCity)
            return;
        part.AnchoredPosition = inCity.AnchoredPosition;
        part.SizeDelta = inCity.SizeDelta;
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        API.UpdateFrame.Add(this, _ => MakeRoomForCity());
        AtEnd(() => API.UpdateFrame?.Remove(this));
    }

    /// <summary>Hides the buttons and the tip while they would cover the player's city beside the selected tile.</summary>
    void MakeRoomForCity()
    {
        var isFree = !Helper.GUI.TryGetShowPanel<RedeployPanel>(out var card) || !EventsCover(card.CityArea);
        if (mRuinsBattleTips.Owner.ActiveSelf == isFree)
            return;
        mRuinsBattleTips.Owner.SetActive(isFree);
        mLayoutGroup?.Owner.SetActive(isFree);
    }

    /// <summary>Returns whether the buttons or the tip cover some of this area, even if they are hidden now.</summary>
    public bool EventsCover(Rect area) =>
        Covers(mRuinsBattleTips, area) || mLayoutGroup is not null && Covers(mLayoutGroup, area);

    bool Covers(CanvasRect part, Rect area) => SceneSign.DoOverlap(area, SceneSign.AreaOf(part, canvas?.Camera));

    void OnRuinsBattleOpen(SpecialEvent current, long remainingSeconds)
    {
        ShowEvent(current, remainingSeconds);
        AdjustRuinsBattleTipsPos();
    }

    void ShowEvent(SpecialEvent current, long remainingSeconds)
    {
        if (Ruins.IsInside)
        {
            var secondsInRuins = Ruins.EndOfStay - GameTime.GetServerTimestamp;
            if (secondsInRuins is <= 0 and > -RuinsHours.FarewellSeconds)
                API.CommonUI.ShowMsgBox(API.Text.GetUIString("RuinsBattleOverTips"));
            if (secondsInRuins > 0)
            {
                // "Home again in {0}"
                ShowTip("UI_Ruins_09", Wording.Duration(secondsInRuins), RuinsIcon);
                return;
            }
        }
        var key = current switch
        {
            SpecialEvent.EndOfPeace => "UI_Ruins_08", // "The age of peace ends in {0}"
            SpecialEvent.RuinsOpenSoon => "UI_Ruins_06", // "The ruins open in {0}"
            // Players who have already left the ruins can't return, so they get no invitation.
            SpecialEvent.RuinsOpen when Ruins.CanJoin => "UI_Ruins_07", // "The ruins are open for {0}"
            SpecialEvent.HuntInWest => "UI_AmericaTreasureOpen",
            SpecialEvent.HuntInSouth => "UI_OceaniaTreasureOpen",
            SpecialEvent.IslandAnnounced => "UI_IslandPrepare",
            SpecialEvent.IslandOpen => "UI_IslandEnter",
            SpecialEvent.IslandEntered => "UI_IslandEntered",
            SpecialEvent.IslandBattle or SpecialEvent.IslandMissed => "UI_IslandBegin",
            SpecialEvent.IslandLeft => "UI_IslandGiveUp",
            _ => null,
        };
        if (key is not null)
            ShowTip(key, Countdown.Write(remainingSeconds), current == SpecialEvent.EndOfPeace ? HelpIcon : RuinsIcon);
        else if (mTip is { ActiveSelf: true })
            mTip.SetActive(false);
    }

    void ShowTip(string key, string remainingTime, string icon)
    {
        mTip?.SetActive(true);
        if (mTipText is not null)
            mTipText.text = API.Text.GetUIString(key, remainingTime);
        if (mTipIcon is not null && mTipIcon.CurName != icon)
            mTipIcon.ChangeSprite(icon);
    }

    void AdjustRuinsBattleTipsPos()
    {
        if (mLayoutGroup is null)
            return;
        var buttons = 0;
        for (var i = 0; i < mLayoutGroup.Count; i++)
            buttons += mLayoutGroup[i].Owner.ActiveSelf ? 1 : 0;
        mRuinsBattleTips.AnchoredPosition =
            defaultTipPosition
            - new Vector2(0, buttons > (InCity ? MaxButtonsInCity : MaxButtonsOnMap) ? RowHeight : 0);
    }
}
