/*
 * Runs the hero page on untyped argument lists: VarStore values are read by index or one after
 * another, so the positions used here must match what the sender wrote. OnStart stores the hero
 * and registers one handler per server message; OnPanel turns the page's events into orders and
 * windows. OnCultivated and OnTalentTree then pick the action by the kind of answer at index 2.
 * The methods share mGeneral, which decides whose data is requested and which answers apply.
 */
using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The classic page of a hero. The arguments are the hero, where the page was opened from, and the heroes to step
/// through, which are all of the player's by default.
/// </summary>
public sealed class HeroCardInfoPanelService : WindowService<HeroCardInfoPanel>
{
    /// <summary>A point of a talent tree from the server.</summary>
    public sealed record PointServerDate(int nTreeID, int nPointID, int nPointValue);

    /// <summary>
    /// Set from argument 0, replaced by SWITCH_HERO and by data changes for the same uid. Null if
    /// that argument is missing or isn't a General.
    /// </summary>
    General? mGeneral;

    /// <summary>The soldiers that the player wants to replace.</summary>
    public SoldierLvTypeInfo? toSwitchSoldierInfo { get; set; }

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    protected override HeroCardInfoPanel? ShowPanel(VarStore? varStore)
    {
        // mGeneral can be set only from a store that exists, which is why varStore is used below
        // without a null check. OnStart therefore has to run first.
        if (mGeneral is null)
            return null;
        // Fills in the optional arguments by count. With the hero alone the count is 1, so the
        // origin is Own and the list holds all heroes. With two values the origin comes from index
        // 1, and only a third one replaces the list.
        var from = varStore!.GetCount() > 1 ? varStore.GetInt(1) : Own;
        var list = varStore.GetCount() > 2 ? varStore.GetObject(2) : Heroes?.GetGeneralAll();
        return Helper.GUI.ShowPanel<HeroCardInfoPanel>(VarStores.Of(mGeneral, from, list));
    }

    protected override void OnStart(VarStore? varStore)
    {
        mGeneral = varStore?.GetObject(0) as General;
        // Each of the three registrations covers a message with its own layout, so each handler
        // has its own indexes.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, OnCultivated);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE, OnTalentTree);
        Receive(TalentBookAnswers.SC_TALENT_BOOK_HERO_CAN_LEARN_QUERY, OnTalentBook);
        Listen(EventDefine.GeneralInfoDataView_Change, _ =>
        {
            // Keeps the current object if the uid is no longer found or if the lookup gives an
            // equal one, which avoids a needless redraw.
            if (Heroes?.GetGeneralByUID(mGeneral?.strUID) is not { } now || now == mGeneral)
                return;
            mGeneral = now;
            Shown?.UpdateGeneral(now);
        });
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.UpdateUpStageRedPoint());
        Listen(EventDefine.OnWorldTrendChange, _ =>
        {
            if (mGeneral is { } hero)
                Shown?.UpdateGeneral(hero);
        });
        // Ask reads mGeneral, so this relies on the assignment at the top of the method.
        Request(Ask);
    }

    protected override void OnPanel(HeroCardInfoPanel panel)
    {
        panel.On<General>(HeroCardInfoPanel.HERO_LOCK, static hero =>
            Helper.Net.Send(HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, hero.strUID)
        );
        panel.On<General>(HeroCardInfoPanel.HERO_RESET, NewHeroCardInfoPanelSvr.Reset);
        // The page's whole argument list is passed on as the opened window's arguments, so its
        // order and types must be those that the window reads.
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
            // Has to come before Ask, which would otherwise request the previous hero's data.
            mGeneral = hero;
            Ask();
        });
        panel.On(HeroCardInfoPanel.CLICK_ICON, static about =>
        {
            // Updates a detail window that is already running rather than opening another.
            if (API.UIService.Running<HeroPropDetailService>() is { } open)
                open.UpdateUI(about);
            else
                API.UIService.Open<HeroPropDetailService>(about);
        });
        panel.On<string>(HeroCardInfoPanel.CLICK_EVO_PREVIEW, id =>
        {
            // Shows a temporary level 1 hero on the same page by calling OnShow with two values,
            // the hero and the photo type. mGeneral isn't changed, so answers still apply to the
            // real hero. An ID without a card is ignored.
            if (HeroManager.Instance.GetHeroInfoByHeroId(id) is { } card)
                Shown?.OnShow(
                    VarStores.Of(
                        new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0),
                        (int)HeroCardPhoto.Type.ILLUSTRATED
                    )
                );
        });
        panel.On(HeroCardInfoPanel.CLICK_POLICY, about =>
        {
            // The pattern fails both for a null hero and for one without an assist job, so either
            // leads to the learning window. That window gets mGeneral in a new list, while the
            // other one gets the event's own values.
            if (mGeneral is { AssistJob: not HeroAssistDef.AssistJobType.AJT_NONE })
                API.UIService.Open<AssistInfoPanelService>(about);
            else
                API.UIService.Open<AssistLearnPanelService>(VarStores.Of(mGeneral));
        });
        // Index 0 is sent as text and index 1 as a number, so the page must raise the event with
        // its values in that order.
        panel.On(HeroCardInfoPanel.ON_QUERY_TREE_INFO, static about =>
            Helper.Net.Send(TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, about.GetString(0), about.GetInt(1))
        );

        void OpenOnClick<T>(int wish)
            where T : BaseService => panel.On(wish, static about => API.UIService.Open<T>(about));
    }

    /// <param name="hero">The index in the data view of the hero whose equipment has changed.</param>
    public void EquipDataChange(RecordMode mode, int hero, HeroEquipRecordInfo? piece)
    {
        // A null hero never equals an index, so the method also ends here when no hero is set.
        if (mGeneral?.objIndex != hero)
            return;
        // The record is used only when it was added or updated. For other modes the page redraws
        // its equipment without it.
        if (mode is RecordMode.ADD or RecordMode.UPDATE)
            Shown?.RefreshEquipByRecord(piece);
        else
            Shown?.RefreshEquip();
    }

    /// <summary>Requests what the hero's record doesn't contain.</summary>
    void Ask()
    {
        // Nothing is requested without a hero or for one whose InGeneralData is false.
        if (mGeneral is not { InGeneralData: true } hero)
            return;
        Helper.Net.Send(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, hero.strUID);
        Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_HERO_CAN_LEARN_QUERY, hero.strUID);
    }

    void OnCultivated(VarStore args)
    {
        const int what = 2;
        const int first = 3;
        // Both the hero and an open page are required. Otherwise the whole answer is skipped,
        // including the call to SoldierLearnPanelService at the end.
        if (mGeneral is not { } hero || Shown is not { } panel)
            return;
        // Index 2 holds the kind of answer, and its values start at index 3. Kinds without a case
        // fall through to the last line of the method.
        switch ((HeroAnswers)args.GetInt(what))
        {
            case HeroAnswers.SC_SUB_MSG_STAGE_UP:
                panel.SetHeroStageLevel(hero.nCardType, args.GetInt(first));
                API.CommonUI.ShowSystemText(API.Text.GetUIString("HeroCardAdvancePanel_Successed"));
                break;
            case HeroAnswers.SC_SUB_MSG_RESPONSE_SOLDIER_TYPE:
                // Moves the reading position to the first value, because SetSoldierInfo receives
                // the list itself and not single values.
                args.Position = first;
                panel.SetSoldierInfo(args);
                break;
            case HeroAnswers.SC_SUB_MSG_CHANGE_LOCK_STATE:
                panel.SetHeroLockState(args.GetInt(first));
                break;
            // The old formation is at index 3 and the new one at index 4. Both are read before the
            // timer starts, so the callback doesn't depend on args. It looks up Shown again
            // because the page may have closed during the 0.3 seconds.
            case HeroAnswers.SC_SUB_MSG_FORMATION_UP_SUCESS or HeroAnswers.SC_SUB_MSG_FORMATION_RESET_SUCESS:
                const float soon = 0.3f;
                var before = args.GetInt(first);
                var after = args.GetInt(first + 1);
                Helper.Timer.CreateNormalTimer(nameof(HeroCardInfoPanelService), soon, _ =>
                    Shown?.ShowFormationChangeEffect(before, after)
                );
                break;
            // These kinds lead to a new request for the soldiers. The reply arrives as
            // SC_SUB_MSG_RESPONSE_SOLDIER_TYPE, which has its own case and sends nothing, so the
            // exchange ends there.
            case HeroAnswers.SC_SUB_MSG_SOLDIER_UNLOCK
            or HeroAnswers.SC_SUB_SOLDIER_CHANGE
            or HeroAnswers.SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP
            or HeroAnswers.SC_SUB_MSG_SOLDIER_EVOLUTION
            or HeroAnswers.SC_SUB_MSG_SOLDIER_STUDY
            or HeroAnswers.SoldiersTaken:
                Helper.Net.Send(HeroOrders.CS_SUB_MSG_REQUEST_SOLDIER_TYPE, hero.strUID);
                break;
        }
        // Runs after the switch for any kind of answer, so that the learning window can handle
        // those meant for it. It also gets the soldiers chosen for replacement, or null.
        SoldierLearnPanelService.OnAnswer(hero, toSwitchSoldierInfo, args);
    }

    void OnTalentTree(VarStore args)
    {
        // Reading starts at the kind, and each GetInt without an index takes the next value. The
        // order of the calls below is therefore the message's layout.
        args.Position = 2;
        var what = args.GetInt();
        // A raised point follows the kind directly, without a count.
        if (what == (int)TalentAnswers.SC_SUB_MSG_LEVEL_UP_POINT)
            Shown?.SetTalent(Point(), refreshUI: true);
        if (what != (int)TalentAnswers.SC_SUB_MSG_QUERY_TREE_INFO)
            return;
        var points = new List<PointServerDate>();
        // A tree answer has a count before its points. For 2, 1, 5, 3, 1, 6, 0 the list becomes
        // (1, 5, 3) and (1, 6, 0). The limit is computed once, and GetCount caps it so that an
        // overly large count can't keep the loop running. A count of zero gives an empty list,
        // which is still passed on.
        for (var left = Math.Min(args.GetInt(), args.GetCount()); left > 0; left--)
            points.Add(Point());
        Shown?.SetTalent(points, refreshUI: true);

        // Takes three values per call. C# evaluates arguments from left to right, so they are the
        // tree, the point and its value; swapping them would mix up the fields.
        PointServerDate Point() => new(args.GetInt(), args.GetInt(), args.GetInt());
    }

    void OnTalentBook(VarStore args)
    {
        const int who = 3;
        const int can = 4;
        // Compares the uid at index 3 with the hero on the page, so a late answer about a hero
        // shown earlier is ignored. At index 4, 1 means that there is something to learn, and any
        // other number clears the mark.
        if (args.GetString(who) == mGeneral?.strUID)
            Shown?.UpdateRedpoint(args.GetInt(can) == 1);
    }
}
