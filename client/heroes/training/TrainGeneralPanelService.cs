namespace Ordovan.GameLogic.Service;

/// <summary>The service for training heroes, one at a time.</summary>
public sealed class TrainGeneralPanelService : WindowService<TrainGeneralPanel>
{
    /// <summary>The cost of one training, and the experience that it brings.</summary>
    public sealed record ConvetData(long Crop, long Wood, long Metal, int Exp);

    /// <summary>Whether the training is available. It needs a certain level of the main city.</summary>
    public static bool IsOpen => API.Role.MainCityLevel >= NeededCastle;

    /// <summary>The level of the castle from which on the training is available.</summary>
    public static int NeededCastle => API.Text.GetGameConfigInt("TrainOpenLvl");

    /// <summary>Tells the player which level the training needs.</summary>
    public static void ShowRequirement() =>
        // "Training opens at castle level {0}."
        API.CommonUI.ShowSystemText(API.Text.GetUIString("TrainGeneralPanel001", NeededCastle));

    /// <summary>
    /// Whether the day's free trainings aren't used up, and there are enough resources for a hero who can train.
    /// </summary>
    public static bool HasFreeTraining =>
        IsOpen
        && API.Role.HeroLvTrainCount < HeroTraining.FreePerDay
        && API.DataService.Running<GeneralInfoService>()
            ?.GetGenerals()
            .Exists(static hero =>
                HeroLevelCap.CanGainExperience(hero)
                && GetConvetData(hero) is { } training
                && FindMissingResource(training) is null
            ) == true;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, e => Shown?.Refresh(e));
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.Refresh());
        Listen(EventDefine.BuildingRecord_Change, _ => Shown?.Refresh());
        Follow(RolePropertyManager.HERO_TRAIN_COUNT, () => Shown?.Refresh());
    }

    protected override void OnPanel(TrainGeneralPanel panel)
    {
        panel.On<General>(HeroTrainingPanel.SingleBtnClickEvent, hero =>
            Train(panel, hero, HeroTraining.SingleTraining)
        );
        panel.On<General>(HeroTrainingPanel.ContinueBtnClickEvent, hero =>
            Train(panel, hero, HeroTraining.ContinuedTraining)
        );
    }

    static void Train(TrainGeneralPanel panel, General hero, int mode)
    {
        if (GetConvetData(hero) is { } training && FindMissingResource(training) is { } reason)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString(reason));
            return;
        }
        SingleRequest.Send(
            panel.TrainButtons,
            () =>
                GeneralInfoService.FindByUID(hero.strUID) is { } currentHero
                    ? (currentHero.nLevel, currentHero.lExp)
                    : default,
            () => Helper.Net.Send(HeroOrders.CS_SUB_MSG_HERO_TRAIN, new TrainHero { Hero = hero.strUID, Mode = mode })
        );
    }

    /// <summary>
    /// Returns the text key for the first resource of which the player has too little, or null if there is enough.
    /// </summary>
    static string? FindMissingResource(ConvetData training)
    {
        if (API.DataService.Running<ResourceInfoService>() is not { } stores)
            return null;
        if (stores.Crop < training.Crop)
            return "TrainGeneralPanel002"; // "Not enough crop."
        if (stores.Wood < training.Wood)
            return "TrainGeneralPanel003"; // "Not enough wood."
        return stores.Metal < training.Metal ? "TrainGeneralPanel004" : null; // "Not enough metal."
    }

    /// <summary>Returns the camp for the hero's class of soldiers.</summary>
    public static BuildType GetGeneralBuildType(General? hero) =>
        (BuildType)Recruits.CampOf((SoldierClass)(hero?.nSoldier ?? 0));

    /// <summary>
    /// Returns the text key of the camp's name, and its level, which is 0 until the camp is built. It is always the
    /// camp in the main city, even if the player is in another city.
    /// </summary>
    public static (string Name, int Level) GetCamp(General? hero)
    {
        var camp = (int)GetGeneralBuildType(hero);
        var buildings = (API.Recived.FindVirtualObject(API.Role.MainCityUID) as VirtualCityObject)
            ?.GetBuildingRecord
            ?.Data
            ?? [];
        var name = API.Serial.GetCityStyleSerializer<InnerCityBuildSerializer>()?.GetBuildInfo(camp)?.BuildName ?? "";
        var levels = buildings
            .Where(building => building.mBuildType == camp)
            .Select(static building => building.mBuildLevel);
        return (name, levels.DefaultIfEmpty().Max());
    }

    /// <summary>
    /// Returns what one training of the hero costs and brings. It depends on the level of the hero's camp.
    /// </summary>
    public static ConvetData? GetConvetData(General? hero)
    {
        if (
            hero is null
            || Tables.Get<HeroTrainingSerializer>()?.GetHeroTrainingInfo(GetCamp(hero).Level) is not { } row
        )
            return null;
        var costs = row
            .CostRes.Split(',')
            .Select(static cost => cost.Split(':'))
            .Where(static cost => cost.Length == 2)
            .ToLookup(static cost => Tolerant.Int(cost[0]), static cost => (long)Tolerant.Int(cost[1]));
        return new(
            GetCost(ResType.RESOURCE_TYPE_CROP),
            GetCost(ResType.RESOURCE_TYPE_WOOD),
            GetCost(ResType.RESOURCE_TYPE_METAL),
            row.GetExpNew
        );
        long GetCost(ResType resource) => costs[(int)resource].LastOrDefault();
    }
}
