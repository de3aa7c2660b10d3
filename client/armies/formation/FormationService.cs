namespace Ordovan.GameLogic.Service;

/// <summary>The editor for armies that live in the player's cities.</summary>
public sealed class FormationService : FormationEditorService<FormationPanel>
{
    /// <summary>The player's cities: the main city first, the others by level.</summary>
    List<CityArmyInfo> CityArmyInfos = [];

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        FollowCity(() => strCityId);
        Receive(ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE, AskForCounts);
        Receive(ArmyAnswers.SC_SUB_MSG_ARMY_ARMY_HEROS, AskForCounts);
        Receive<ArmyCounts>(ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT, OnCityArmyCountHandler);
        Request(AskForCounts);
        // If the shown army has moved to another home, open the editor for that place.
        Listen(EventDefine.ArmyInfoDataView_Change, _ =>
        {
            if (
                strCityId is not { Length: > 0 } city
                || Armies?.GetArmyInfoByUID(strArmyId) is not { HasLeader: true } army
                || army.strCityUID == city
            )
                return;
            API.UIService.Close(this);
            ArmyPanelService.Edit(army);
        });
        // When the player reaches a new level or builds something, they may be able to create more armies.
        Follow(RolePropertyManager.CREATEARMYMAXCOUNTS, AskForCounts);
    }

    protected override void OnPanel(FormationPanel panel)
    {
        base.OnPanel(panel);
        panel.On(FormationPanel.OPEN_SAVEFORMATION, static city => API.UIService.Open<SaveArmyPanelService>(city));
        panel.On(FormationPanel.SELECT_CITY, OnSelectCity);
    }

    protected override void OnShown(FormationPanel panel)
    {
        base.OnShown(panel);
        panel.FreshCityArmyInfo(CityArmyInfos);
    }

    /// <summary>
    /// Requests how many armies each city has and can have. The numbers change when an army is created or disbanded.
    /// </summary>
    static void AskForCounts() => Helper.Net.Send(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT);

    /// <summary>Shows an empty army in the selected city, unless the current army already belongs to it.</summary>
    void OnSelectCity()
    {
        GetArmyInfoAll();
        if (Armies?.GetArmyInfoByUID(strArmyId)?.strCityUID != strCityId)
            Shown?.ShowEmptyArmy();
    }

    /// <summary>Updates the list of cities that can hold armies.</summary>
    void OnCityArmyCountHandler(ArmyCounts counts)
    {
        var cities = new List<CityArmyInfo>();
        foreach (var row in counts.Cities)
        {
            var (uid, count, maxCount) = (row.City, row.Armies, row.MaxArmies);
            if (API.DataService.Running<CityInfoService>()?.GetCityByUID(uid) is { } city)
                cities.Add(new(cities.Count, uid, city.strName, count, maxCount, city.nMainCity, city.Level));
            // The main city can have armies even while it has no place on the map.
            else if (uid == API.Role.MainCityUID)
                cities.Add(new(cities.Count, uid, "", count, maxCount, ismainCity: true, level: 0));
        }
        CityArmyInfos =
        [
            .. cities.OrderByDescending(static city => city.IsMainCity).ThenByDescending(static city => city.Level),
        ];
        for (var i = 0; i < CityArmyInfos.Count; i++)
            CityArmyInfos[i].SetIndex(i);
        Shown?.FreshCityArmyInfo(CityArmyInfos);
    }

    public string GetCityNameByCityUID(string uid) => CityArmyInfos.Find(city => city.CityUID == uid)?.CityName ?? "";

    /// <summary>
    /// Loads a saved army: puts its heroes into an empty army of the selected city, and refills them with soldiers if
    /// the player has switched that on in the settings.
    /// </summary>
    /// <param name="restArmySlot">How many armies the city could still create before this one.</param>
    /// <returns>The UID of that army, or an empty string when there is none.</returns>
    public string RequestAddGeneral(CustomFormationRecData? saved, out int restArmySlot)
    {
        restArmySlot = 0;
        if (saved is null || Shown is not { } panel || panel.GetEmptyArmy(out restArmySlot) is not { Length: > 0 } army)
            return "";
        // Don't recruit soldiers for heroes that are busy elsewhere, because they can't join the army.
        var availableHeroes = saved.heroList.FindAll(static uid =>
            GeneralInfoService.FindByUID(uid) is { } hero && GeneralInfoService.GetDutyText(hero) is null
        );
        SavedArmies.Load(saved.UID, strCityId, army);
        Armies?.SendAutoRecruitTroopsToFull(strCityId, army, availableHeroes);
        return army;
    }
}
