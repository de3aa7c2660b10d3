namespace Ordovan.GameLogic.Service;

/// <summary>The army that an editor shows first.</summary>
/// <param name="City">The id of the city or fort where the army lives; empty to let the editor choose a city.</param>
/// <param name="Army">The army's id; empty for the first army or slot of that place.</param>
public sealed record ArmyToEdit(string City, string Army);

/// <summary>The requests and answers that both army editors have in common.</summary>
public abstract class FormationEditorService<TPanel> : WindowService<TPanel>
    where TPanel : FormationEditorPanel, new()
{
    /// <summary>The id of the city or fort that the panel shows. Empty while there is no panel.</summary>
    protected string strCityId => Shown?.mStrCityID ?? "";

    /// <summary>The id of the army that the panel shows. Empty while there is no panel.</summary>
    protected string strArmyId => Shown?.mStrArmyID ?? "";

    protected static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    /// <summary>Refreshes the strip of heroes in the next frame.</summary>
    Action refreshHeroes = static () => { };

    protected override void OnStart(VarStore? varStore)
    {
        OnArmyHandler();
        Receive<string>(SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER, OnUnionHandler);
        Listen<ViewMode, General?>(EventDefine.GeneralInfoDataView_Change, OnChangeGeneral);
        refreshHeroes = OncePerFrame(() => Shown?.RefreshGeneralList());
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            GetArmyInfoAll();
            // The heroes in the strip show what their army is doing.
            refreshHeroes();
            if (Armies?.IsGone(e, strArmyId) == true)
                Shown?.OnArmyGone();
        });
        // The army's heroes are requested again after a reconnect, because they may have changed.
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

    /// <summary>Registers what happens on answers about the army's heroes and its formation.</summary>
    void OnArmyHandler()
    {
        Receive<ArmyHeroes>(ArmyAnswers.SC_SUB_MSG_ARMY_ARMY_HEROS, OnArmyGeneralInfo);
        // If the player changes the formation on the leader's page instead, it only arrives with the army's data. See
        // AddArmyInfoAll.
        Receive<int>(ArmyAnswers.SC_SUB_MSG_ARMY_CHANGE_FORMATION, formation => Shown?.ChangeFormation(formation));
        Receive<RemovedHeroes>(ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE, removed => Shown?.ChangeGeneral(removed.Heroes));
    }

    /// <summary>Closes the window when the army has moved out of its fort.</summary>
    void OnUnionHandler(string army)
    {
        if (army == strArmyId)
            API.UIService.Close(this);
    }

    protected override TPanel? ShowPanel(VarStore? varStore)
    {
        var armyToEdit = varStore?.Get<ArmyToEdit>() ?? new("", "");
        if (armyToEdit.Army.Length == 0)
            armyToEdit = armyToEdit with { Army = GetArmies(armyToEdit.City).FirstOrDefault()?.strUID ?? "" };
        return Helper.GUI.ShowPanel<TPanel>(VarStores.Of(armyToEdit));
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On<General, List<General>>(FormationEditorPanel.SHOW_HERO_INFO, static (hero, heroes) =>
            NewHeroCardInfoPanelSvr.OpenFor(hero, heroes)
        );
        panel.On<AddHero>(FormationEditorPanel.ADD_GENERAL, static order =>
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_ADD, order)
        );
        panel.On<RemoveHero>(FormationEditorPanel.CHANGE_GENERAL, static order =>
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, order)
        );
        panel.On<int>(FormationEditorPanel.CHANGE_FORMATION, formation => Helper.Net.Send(
                ArmyOrders.CS_SUB_MSG_ARMY_CHOOSE_FORMATION,
                new ChangeFormation
                {
                    City = strCityId,
                    Army = strArmyId,
                    Formation = formation,
                }
            ));
        panel.On<string>(FormationEditorPanel.QUERY_ARMYHERO, RequestHeroes);
        panel.On(FormationEditorPanel.DISSOLVE_ARMY, () =>
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, strArmyId)
        );
        panel.On<SaveArmy>(FormationEditorPanel.SAVE_ARMY, static order =>
            Helper.Net.Send(SavedArmyOrders.Save, order)
        );
    }

    protected override void OnShown(TPanel panel)
    {
        panel.RefreshGeneralList(fromTheStart: true);
        GetArmyInfoAll();
        if (!HasLeader(strArmyId))
            panel.ShowNewArmy();
    }

    /// <summary>Requests the heroes of an army. An army without a leader has none, so the server isn't asked.</summary>
    void RequestHeroes(string army)
    {
        if (HasLeader(army))
            Helper.Net.Send(ArmyOrders.CS_SUB_MSG_ARMY_ARMY_HEROS, army);
        else
            Shown?.ShowNewArmy();
    }

    static bool HasLeader(string army) => Armies?.GetArmyInfoByUID(army) is { HasLeader: true };

    // ---------- list of armies

    /// <summary>Returns the armies of a city or fort, in the order of their slots.</summary>
    protected virtual List<ArmyInfo> GetArmies(string city) =>
        [
            .. (Armies?.ArmyList.Values ?? Enumerable.Empty<ArmyInfo>())
                .Where(army => army.strCityUID == city)
                .OrderBy(static army => army.ContainerPos),
        ];

    protected void GetArmyInfoAll()
    {
        if (Shown is { } panel)
            panel.AddArmyInfoAll(GetArmies(strCityId));
    }

    // ---------- answers

    /// <summary>Shows the heroes of the army. Answers about other armies are ignored.</summary>
    void OnArmyGeneralInfo(ArmyHeroes army)
    {
        var heroes = new List<General>();
        foreach (var member in army.Heroes)
        {
            if (GeneralInfoService.FindByUID(member.Hero) is not { } ownedHero || ownedHero.strArmyID != strArmyId)
                continue;
            var hero = ownedHero.Clone();
            hero.lRecruitTime = member.RecruitsArrive;
            hero.nCurSoldiers = member.Soldiers;
            hero.nArmyIndex = member.Position;
            heroes.Add(hero);
        }
        if (heroes.Count == 0)
            return;
        Shown?.ShowArmyGeneral(army.Formation, heroes, army.Home);
        GetArmyInfoAll();
    }

    /// <summary>
    /// Updates heroes that have changed. The strip is refreshed once per frame only, because after a reconnect all
    /// heroes arrive again.
    /// </summary>
    void OnChangeGeneral(ViewMode change, General? hero)
    {
        if (hero is not null)
            Shown?.UpdateGeneralAllItem(hero);
        if (change != ViewMode.UPDATEVIEWOBJ)
            refreshHeroes();
    }
}
