namespace Ordovan.GameLogic.Service;

/// <summary>The requests and answers that both army editors have in common.</summary>
public abstract class FormationEditorService<TPanel> : WindowService<TPanel>
    where TPanel : FormationEditorPanel, new()
{
    const int Payload = 3;

    protected string strCityId { get; private set; } = "";
    protected string strArmyId { get; private set; } = "";

    protected static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();
    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    readonly OnNextEnterFrameDelegate refresh;

    protected FormationEditorService() => refresh = _ => Shown?.RefreshGeneralList();

    /// <param name="varStore">The UIDs of the city and the army. Both can be empty.</param>
    protected override void OnStart(VarStore? varStore)
    {
        strCityId = varStore?.GetCount() > 0 ? varStore.GetString(0) : "";
        strArmyId = varStore?.GetCount() > 1 ? varStore.GetString(1) : "";
        if (strArmyId.Length == 0)
            strArmyId = ArmiesOf(strCityId).FirstOrDefault()?.strUID ?? "";
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_MGT, args =>
            OnArmyHandler((ArmyAnswers)args.GetInt(Payload - 1), args)
        );
        // The owner of the place has sent the army away.
        Receive(SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER, args =>
        {
            if (args.GetString(Payload) == strArmyId)
                API.UIService.Close(this);
        });
        Listen(EventDefine.GeneralInfoDataView_Change, OnChangeGeneral);
        AtEnd(() => API.NextFrame?.Remove(refresh));
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            GetArmyInfoAll();
            // The heroes in the strip show what their army is doing.
            API.NextFrame.Next(refresh);
            if (Armies?.IsGone(e, strArmyId) == true)
                Shown?.OnArmyGone();
        });
        // This is requested again after a reconnect, because the army's heroes may have changed.
        Request(() =>
        {
            if (strArmyId.Length > 0)
                Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_ARMY_HEROS, strArmyId);
        });
        Keep(new CustomFormationRec(), (mode, _, saved, _) =>
        {
            if (mode == RecordMode.ADD && saved is not null)
                Shown?.OnSaved(saved.Name);
        });
    }

    protected override TPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<TPanel>(VarStores.Of(strCityId, strArmyId));

    protected override void OnPanel(TPanel panel)
    {
        panel.On(FormationEditorPanel.SHOW_HERO_INFO, static data => API.UIService.Open<NewHeroCardInfoPanelSvr>(data));
        panel.On(FormationEditorPanel.ADD_GENERAL, SendAddGeneral);
        panel.On(FormationEditorPanel.CHANGE_GENERAL, static data =>
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, data.GetString(0), data.GetString(1), data.GetInt(2))
        );
        panel.On(FormationEditorPanel.CHANGE_FORMATION, data =>
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION, strCityId, strArmyId, data.GetInt(0))
        );
        panel.On(FormationEditorPanel.QUERY_ARMYHERO, data => AskForHeroes(data.GetString(0)));
        panel.On(FormationEditorPanel.DISSOLVE_ARMY, _ =>
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, strArmyId)
        );
    }

    protected override void OnShown(TPanel panel)
    {
        panel.RefreshGeneralList(fromTheStart: true);
        GetArmyInfoAll();
        if (!HasLeader(strArmyId))
            panel.ShowArmyGeneral(0, null, 0);
    }

    /// <summary>Requests the heroes of an army. An army without a leader has none, so the server isn't asked.</summary>
    void AskForHeroes(string army)
    {
        strArmyId = army;
        if (HasLeader(army))
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_ARMY_HEROS, army);
        else
            Shown?.ShowArmyGeneral(0, null, 0);
    }

    static bool HasLeader(string army) => Armies?.GetArmyInfoByUID(army) is { generalUID.Length: > 0 };

    void SendAddGeneral(VarStore data)
    {
        (strArmyId, strCityId) = (data.GetString(0), data.GetString(4));
        var position = data.GetInt(1);
        const int leader = 1;
        if (position == leader)
            Helper.Net.Send(
                ArmyOrders.CS_SUB_MSG_ARMY_ADD,
                strCityId,
                strArmyId,
                position,
                data.GetString(2),
                data.GetInt(3)
            );
        else
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_ADD, strCityId, strArmyId, position, data.GetString(2));
    }

    // ---------- armies of the city, in the order of their slots

    protected virtual List<ArmyInfo> ArmiesOf(string city) =>
        [
            .. (Armies?.ArmyList.Values ?? Enumerable.Empty<ArmyInfo>())
                .Where(army => army.strCityUID == city)
                .OrderBy(static army => army.ContainerPos),
        ];

    protected void GetArmyInfoAll()
    {
        if (Shown is not { } panel)
            return;
        panel.GetCityUIDAndArmyUID(out var city, out _);
        panel.AddArmyInfoAll(ArmiesOf(city));
    }

    // ---------- answers

    protected virtual void OnArmyHandler(ArmyAnswers what, VarStore args)
    {
        switch (what)
        {
            case ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE:
                Shown?.ChangeGeneral([
                    .. Enumerable.Range(0, args.GetInt(Payload)).Select(i => args.GetString(Payload + 1 + i)),
                ]);
                break;
            case ArmyAnswers.SC_SUB_MSG_ARMY_ARMY_HEROS:
                OnArmyGeneralInfo(args);
                break;
            case ArmyAnswers.SC_SUB_MSG_ARMY_CHANGE_FORMATION:
                Shown?.ChangeFormation(args.GetInt(Payload));
                break;
        }
    }

    /// <summary>
    /// Shows the heroes of the army. Answers about other armies are ignored: other windows have requested them.
    /// </summary>
    void OnArmyGeneralInfo(VarStore args)
    {
        const int first = Payload + 3;
        const int values = 5;
        var heroes = new List<General>();
        for (var at = first; at + values <= args.GetCount(); at += values)
        {
            if (Heroes?.GetGeneralByUID(args.GetString(at)) is not { } owned || owned.strArmyID != strArmyId)
                continue;
            var hero = owned.Clone();
            (hero.lRecruitTime, hero.nCurSoldiers, hero.nArmyIndex) = (
                args.GetInt64(at + 1),
                args.GetInt(at + 2),
                args.GetInt(at + 3)
            );
            heroes.Add(hero);
        }
        if (heroes.Count == 0)
            return;
        Shown?.ShowArmyGeneral(args.GetInt(Payload), heroes, args.GetInt(Payload + 1));
        GetArmyInfoAll();
    }

    /// <summary>
    /// Updates heroes that have changed. The strip is refreshed once per frame only, because after a reconnect all
    /// heroes arrive again.
    /// </summary>
    void OnChangeGeneral(ObjectEvent e)
    {
        if (e.data?.GetCount() > 1 && e.data.GetObject(1) is General hero)
            Shown?.UpdateGeneralAllItem(hero);
        if ((ViewMode)(e.data?.GetInt(0) ?? 0) != ViewMode.UPDATEVIEWOBJ)
            API.NextFrame.Next(refresh);
    }
}
