namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the list of saved armies. The player can load them into empty armies of a city, which the open
/// <see cref="FormationService"/> finds.
/// </summary>
public sealed class SaveArmyPanelService : WindowService<SaveArmyPanel>
{
    const string mKeyTimer = "LoadingArmyTimer";
    const float TimeoutSeconds = 2.5f;

    readonly CustomFormationRec mCustomFormationRec = new();
    string mStrCityUID = "";
    string mLoadingArmyUID = "";
    string mLoadingFormation = "";

    static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();
    static FormationService? Editor => API.UIService.Running<FormationService>();

    /// <param name="varStore">The UID of the city whose armies are filled.</param>
    protected override void OnStart(VarStore? varStore)
    {
        mStrCityUID = varStore?.Get<string>() ?? "";
        FollowCity(() => mStrCityUID);
        Keep(mCustomFormationRec, Refresh);
        var refresh = OncePerFrame(Refresh);
        Listen(EventDefine.GeneralInfoDataView_Change, _ => refresh());
        Listen(EventDefine.ArmyInfoDataView_Change, _ =>
        {
            if (Armies?.GetArmyInfoByUID(mLoadingArmyUID) is { HasLeader: true })
                EndLoading();
            refresh();
        });
        AtEnd(static () => Helper.Timer.DestroyTimer(mKeyTimer));
    }

    protected override void OnPanel(SaveArmyPanel panel)
    {
        panel.On<int>(SaveArmyPanel.UseFormation, Load);
        panel.On<int>(SaveArmyPanel.DeleteFormation, Delete);
    }

    protected override void OnShown(SaveArmyPanel panel)
    {
        panel.ShowTitle(Editor?.GetCityNameByCityUID(mStrCityUID) ?? "");
        Refresh();
    }

    void Refresh() => Shown?.FreshPanel(GetSaveFormationInfo());

    CustomFormationRecData? GetFormation(int index) => mCustomFormationRec.Data.ElementAtOrDefault(index);

    /// <summary>Returns the saved armies in which the player still has at least one of the heroes.</summary>
    List<ArmyItemCellData> GetSaveFormationInfo() =>
        [.. mCustomFormationRec.Data.Select(CreateCell).OfType<ArmyItemCellData>()];

    /// <summary>Creates the row of a saved army, or returns null if the player has none of its heroes any more.</summary>
    ArmyItemCellData? CreateCell(CustomFormationRecData saved, int index)
    {
        var heroes = saved.heroList.Select(uid => GeneralInfoService.FindByUID(uid)).OfType<General>().ToList();
        // Show the first hero that the player still has. If that hero is busy when the army is loaded, the first free
        // one becomes the leader.
        if (heroes.FirstOrDefault()?.Clone() is not { } leader)
            return null;
        leader.nMaxStamina = heroes.Min(static hero => hero.nMaxStamina);
        leader.nStamina = heroes.Min(static hero => hero.nStamina);
        leader.lHurtTime = heroes.Max(static hero => hero.lHurtTime);
        leader.lTiredToTime = heroes.Max(static hero => hero.lTiredToTime);
        var army = heroes
            .Select(static hero => Armies?.GetArmyInfoByUID(hero.strArmyID))
            .FirstOrDefault(static army => army is not null);
        var cityName = army is null ? "" : Editor?.GetCityNameByCityUID(army.strCityUID) ?? "";
        if (army?.strCityUID == mStrCityUID && cityName.Length > 0)
            cityName = API.Text.GetUIString("StaticsFontColorGreen", cityName);
        var otherNames = Wording.List(
            heroes.Where(hero => hero.strUID != leader.strUID).Select(static hero => API.Text.GetNameString(hero.strID))
        );
        return new(
            leader,
            cityName,
            army?.strCityUID ?? "",
            index,
            otherNames.Length > 0 ? $"{saved.Name} · {otherNames}" : saved.Name,
            isLoading: saved.UID == mLoadingFormation
        );
    }

    void Delete(int index)
    {
        if (GetFormation(index) is { } saved)
            SingleRequest.Ask(
                "UISaved_Delete",
                API.Text.GetUIString("UIFormation49"), // "Delete this formation?"
                () => GetFormation(index)?.UID,
                () => SavedArmies.Delete(saved.UID)
            );
    }

    /// <summary>
    /// Loads a saved army into an empty army. The window stays open if the player has chosen to load several, and
    /// the city has room for another army.
    /// </summary>
    void Load(int index)
    {
        if (GetFormation(index) is not { } saved || Editor is not { } editor || mLoadingFormation.Length > 0)
            return;
        mLoadingArmyUID = editor.RequestAddGeneral(saved, out var roomForArmies);
        if (mLoadingArmyUID.Length == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ArmyRules.TooManyArmies));
            return;
        }
        var hasRoomForAnother = roomForArmies > 1;
        if (!hasRoomForAnother || !API.Setting.BatchLoadArmy)
        {
            API.UIService.Close(this);
            return;
        }
        mLoadingFormation = saved.UID;
        Shown?.SetLoadingShowState(true);
        Refresh();
        Helper.Timer.CreateNormalTimer(mKeyTimer, TimeoutSeconds, _ => EndLoading());
    }

    /// <summary>
    /// Lets the player load another formation. Called when the army exists, or after a timeout, because this window
    /// doesn't notice if the server refuses.
    /// </summary>
    void EndLoading()
    {
        mLoadingArmyUID = "";
        mLoadingFormation = "";
        Helper.Timer.DestroyTimer(mKeyTimer);
        Shown?.SetLoadingShowState(false);
        Refresh();
    }
}
