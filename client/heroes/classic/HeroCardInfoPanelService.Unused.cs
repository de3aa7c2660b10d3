/*
 * Connects the hero page to the game's data, the server and the windows opened from it. OnStart
 * takes the hero from the arguments and registers the handlers for server answers and data events;
 * OnPanel turns the page's own events into orders or other windows. The handlers share mGeneral,
 * the hero on the page, so it has to be set before anything is shown or requested. Orders go out
 * without waiting, and their results come back through the handlers in ReceiveAnswers, which
 * update the page through Shown if there is one.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the classic page of a hero. The game opens <see cref="NewHeroCardInfoPanelSvr"/> instead, which has the
/// same arguments.
/// </summary>
public sealed class HeroCardInfoPanelService : WindowService<HeroCardInfoPanel>
{
    /// <summary>A point of a talent tree from the server.</summary>
    public sealed record PointServerDate(int nTreeID, int nPointID, int nPointValue);

    /// <summary>
    /// The hero that requests and answers refer to. OnStart sets it, SWITCH_HERO replaces it, and a
    /// data change swaps in the newer object for the same uid. It is null if the arguments hold no
    /// hero.
    /// </summary>
    General? mGeneral;

    /// <summary>The soldiers that the player wants the hero to give up for new ones, or null.</summary>
    public SoldierLvTypeInfo? toSwitchSoldierInfo { get; set; }

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    /// <summary>
    /// Depends on OnStart having set mGeneral. Without a hero, no page is created and the result is
    /// null.
    /// </summary>
    protected override HeroCardInfoPanel? ShowPanel(VarStore? varStore) =>
        mGeneral is null ? null : Helper.GUI.ShowPanel<HeroCardInfoPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        // Comes first because ShowPanel and RequestDetails both read this field. A missing store
        // or missing arguments leave it null.
        mGeneral = varStore?.Get<NewHeroCardInfoPanelSvr.Arguments>()?.Hero;
        ReceiveAnswers();
        Listen(EventDefine.GeneralInfoDataView_Change, _ =>
        {
            // The lookup by uid finds the current object for the same hero. If the hero is no
            // longer found, or the object equals the one held, the page stays as it is.
            if (Heroes?.GetGeneralByUID(mGeneral?.strUID) is not { } newHero || newHero == mGeneral)
                return;
            mGeneral = newHero;
            Shown?.UpdateGeneral(newHero);
        });
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.UpdateUpStageRedPoint());
        Listen(EventDefine.OnWorldTrendChange, _ =>
        {
            // The hero itself is unchanged here, so the same object is passed again just to redraw
            // what depends on the world trend.
            if (mGeneral is { } hero)
                Shown?.UpdateGeneral(hero);
        });
        Request(RequestDetails);
    }

    protected override void OnPanel(HeroCardInfoPanel panel)
    {
        panel.On<General>(HeroCardInfoPanel.HERO_LOCK, static hero =>
            Helper.Net.Send(HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, hero.strUID)
        );
        panel.On<General>(HeroCardInfoPanel.HERO_RESET, NewHeroCardInfoPanelSvr.Reset);
        // These events share one pattern: the value raised by the page goes unchanged to the
        // service named in the type argument, so the page must raise what that service expects.
        OpenOnClick<HeroCardAdvancePanelService>(HeroCardInfoPanel.HERO_ADVANCE);
        OpenOnClick<HeroSkillUpPanelService>(HeroCardInfoPanel.SKILL_UP);
        OpenOnClick<HeroSoldierUpgradePanelService>(HeroCardInfoPanel.SOLDIER_UPGRADE);
        OpenOnClick<HeroSoldierEvoPanelService>(HeroCardInfoPanel.SOLDIER_EVO);
        OpenOnClick<HeroSoldierChangePanelService>(HeroCardInfoPanel.SOLDIER_CHANGE);
        OpenOnClick<HeroSoldierUnLockPanelService>(HeroCardInfoPanel.SOLDIER_UNLOCK);
        OpenOnClick<HeroSoldierInfoPanelService>(HeroCardInfoPanel.SOLDIER_SHOWINFO);
        OpenOnClick<HeroFormationInfoPanelService>(HeroCardInfoPanel.FORMATION_CLICK);
        OpenOnClick<HeroUpPanelService>(HeroCardInfoPanel.LEVEL_UP);
        OpenOnClick<HeroTalentTreePanelService>(HeroCardInfoPanel.TALENTTREE);
        OpenOnClick<AcquiringWayPanelService>(HeroCardInfoPanel.GET_WAY);
        panel.On<General>(HeroCardInfoPanel.SWITCH_HERO, hero =>
        {
            // Must precede RequestDetails, which reads mGeneral and would otherwise ask about the
            // previous hero.
            mGeneral = hero;
            RequestDetails();
        });
        panel.On<HeroPropDetailService.Arguments>(HeroCardInfoPanel.CLICK_ICON, static value =>
        {
            // A running detail window gets the new value instead of being opened a second time.
            if (API.UIService.Running<HeroPropDetailService>() is { } openWindow)
                openWindow.UpdateUI(value);
            else
                API.UIService.Open<HeroPropDetailService>(value);
        });
        panel.On<string>(HeroCardInfoPanel.CLICK_EVO_PREVIEW, id =>
        {
            // The preview builds a temporary level 1 hero from the card and shows it on this same
            // page. mGeneral keeps the real hero, so later answers and data changes still concern
            // that one. An unknown ID does nothing.
            if (HeroManager.Instance.GetHeroInfoByHeroId(id) is { } card)
                Shown?.ShowHero(
                    new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0),
                    HeroCardPhoto.Type.ILLUSTRATED
                );
        });
        panel.On<General>(HeroCardInfoPanel.CLICK_POLICY, static hero =>
        {
            // A hero without an assist job gets the window for learning one; otherwise the window
            // about the existing job opens. The hero comes from the event, not from mGeneral.
            if (hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE)
                API.UIService.Open<AssistLearnPanelService>(hero);
            else
                API.UIService.Open<AssistInfoPanelService>(new AssistInfoPanelService.Arguments(hero));
        });
        panel.On<string, int>(HeroCardInfoPanel.ON_QUERY_TREE_INFO, static (hero, tree) =>
            Helper.Net.Send(TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, new AskTalents { Hero = hero, Tree = tree })
        );

        // The lambda can be static because it needs only T and the event's value.
        void OpenOnClick<T>(int eventType)
            where T : BaseService => panel.On<object>(eventType, static arguments => API.UIService.Open<T>(arguments));
    }

    /// <summary>Updates the equipment on the page after it has changed.</summary>
    /// <param name="hero">The slot of the hero whose equipment has changed.</param>
    public void EquipDataChange(RecordMode mode, int hero, HeroEquipRecordInfo? piece)
    {
        // Without a hero the left side is null, which differs from any number, so even slot 0
        // returns here.
        if (mGeneral?.objIndex != hero)
            return;
        // Only an added or updated record is handed to the page. Other modes redraw the equipment
        // without using the piece.
        if (mode is RecordMode.ADD or RecordMode.UPDATE)
            Shown?.RefreshEquipByRecord(piece);
        else
            Shown?.RefreshEquip();
    }

    /// <summary>Asks the server for the hero's soldiers, and for the talent books that the hero can learn.</summary>
    void RequestDetails()
    {
        // Skips both orders if there is no hero or if InGeneralData is false, as for a card that
        // is only being looked at.
        if (mGeneral is not { InGeneralData: true } hero)
            return;
        Helper.Net.Send(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, hero.strUID);
        Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_HERO_CAN_LEARN_QUERY, hero.strUID);
    }

    // ---------- answers

    void ReceiveAnswers()
    {
        Receive<int>(HeroAnswers.SC_SUB_MSG_STAGE_UP, stars =>
        {
            // The card type comes from the hero, as the answer carries only the stars. Without a
            // hero, the success text is left out too.
            if (mGeneral is not { } hero)
                return;
            Shown?.SetHeroStageLevel(hero.nCardType, stars);
            API.CommonUI.ShowSystemText(API.Text.GetUIString("HeroCardAdvancePanel_Successed"));
        });
        Receive<int>(HeroAnswers.SC_SUB_MSG_CHANGE_LOCK_STATE, state => Shown?.SetHeroLockState(state));
        Receive<ChangedFormation>(HeroAnswers.SC_SUB_MSG_FORMATION_UP_SUCESS, OnFormation);
        Receive<ChangedFormation>(HeroAnswers.SC_SUB_MSG_FORMATION_RESET_SUCESS, OnFormation);
        Receive<LeadableSoldiers>(HeroAnswers.SC_SUB_MSG_RESPONSE_SOLDIER_TYPE, soldiers =>
            Shown?.SetSoldierInfo(soldiers.Soldiers)
        );
        // These answers report a change to the soldiers, and each leads to a new request for the
        // list. SC_SUB_MSG_RESPONSE_SOLDIER_TYPE must stay out of this array: it answers that
        // request, so it would start an endless loop.
        foreach (
            var change in new HeroAnswers[]
            {
                HeroAnswers.SC_SUB_MSG_SOLDIER_UNLOCK,
                HeroAnswers.SC_SUB_SOLDIER_CHANGE,
                HeroAnswers.SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP,
                HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION,
                HeroAnswers.SC_SUB_MSG_SOLDIER_STUDY,
                HeroAnswers.SoldiersTaken,
            }
        )
            Receive(change, RequestSoldiers);
        Receive<OfferedSoldiers>(HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE, offer =>
        {
            // toSwitchSoldierInfo is read when the offer arrives, not when the order was sent, so
            // it must still hold the player's choice by then.
            if (mGeneral is { } hero)
                SoldierLearnPanelService.AskAboutOffer(hero, toSwitchSoldierInfo, offer);
        });
        // A raised talent updates one point, while the answer to a tree query passes a whole list
        // to the other overload.
        Receive<RaisedTalent>(TalentAnswers.SC_SUB_MSG_LEVEL_UP_POINT, raised =>
            Shown?.SetTalent(CreatePoint(raised.Talent), refreshUI: true)
        );
        Receive<HeroTalents>(TalentAnswers.SC_SUB_MSG_QUERY_TREE_INFO, tree =>
            Shown?.SetTalent(tree.Talents.ConvertAll(CreatePoint), refreshUI: true)
        );
        Receive<TalentBookRoom>(TalentBookAnswers.SC_TALENT_BOOK_HERO_CAN_LEARN_QUERY, room =>
        {
            // The player may have switched heroes since the request. If A was asked about and B is
            // now on the page, A's answer is dropped.
            if (room.Hero == mGeneral?.strUID)
                Shown?.UpdateRedpoint(room.CanLearn);
        });
    }

    /// <summary>
    /// Converts the message's type into the one that SetTalent takes, for both talent answers.
    /// </summary>
    static PointServerDate CreatePoint(HeroTalentLevel talent) => new(talent.Tree, talent.Talent, talent.Level);

    void RequestSoldiers()
    {
        // Sends only the soldier order, because changed soldiers don't call for the talent book
        // query that RequestDetails also sends.
        if (mGeneral is { } hero)
            Helper.Net.Send(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, hero.strUID);
    }

    /// <summary>Highlights the new formation after a short delay, because the hero's data arrives later.</summary>
    void OnFormation(ChangedFormation change)
    {
        const float delaySeconds = 0.3f;
        // Shown is read when the timer fires, so nothing happens if the page has gone in the
        // meantime.
        Helper.Timer.CreateNormalTimer(nameof(HeroCardInfoPanelService), delaySeconds, _ =>
            Shown?.ShowFormationChangeEffect(change.OldFormation, change.NewFormation)
        );
    }
}
