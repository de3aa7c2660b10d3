using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>The service for training heroes, one at a time.</summary>
public sealed class TrainGeneralPanelService : WindowService<TrainGeneralPanel>
{
    /// <summary>The cost of one training, and the experience that it brings.</summary>
    public sealed record ConvetData(long Crop, long Wood, long Metal, int Exp);

    /// <summary>Whether the training is available. It needs a certain level of the main city.</summary>
    public static bool IsOpen => API.Role.MainCityLevel >= NeededCastle;

    public static int NeededCastle => Tolerant.Int(API.Text.GetGameConfigString("TrainOpenLvl"));

    /// <summary>Tells the player which level the training needs.</summary>
    public static void ShowRequirement() =>
        API.CommonUI.ShowSystemText(API.Text.GetUIString("TrainGeneralPanel001", NeededCastle));

    /// <summary>
    /// Whether a hero can train now without paying silver: the day's free trainings aren't used up, and there are
    /// enough resources.
    /// </summary>
    public static bool HasFreeTraining =>
        IsOpen
        && API.Role.HeroLvTrainCount < HeroTraining.FreePerDay
        && API.DataService.Running<GeneralInfoService>()
            ?.GetGeneralAll()
            .Exists(static hero =>
                HeroItemData.CanLearn(hero) && GetConvetData(hero) is { } lesson && LackingResource(lesson) is null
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
            Train(panel, hero, HeroTraining.AllFreeTrainings)
        );
    }

    static void Train(TrainGeneralPanel panel, General hero, int mode)
    {
        if (GetConvetData(hero) is { } lesson && LackingResource(lesson) is { } text)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString(text));
            return;
        }
        Spending.Send(
            panel.Orders,
            () =>
                API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(hero.strUID) is { } now
                    ? (now.nLevel, now.lExp)
                    : default,
            () => Helper.Net.Send(HeroOrders.CS_SUB_MSG_HERO_TRAIN, hero.strUID, mode)
        );
    }

    /// <summary>
    /// Returns the text key for the first resource of which the player has too little, or null if there is enough.
    /// </summary>
    static string? LackingResource(ConvetData lesson)
    {
        if (API.DataService.Running<ResourceInfoService>() is not { } stores)
            return null;
        if (stores.Crop < lesson.Crop)
            return "TrainGeneralPanel002";
        if (stores.Wood < lesson.Wood)
            return "TrainGeneralPanel003";
        return stores.Metal < lesson.Metal ? "TrainGeneralPanel004" : null;
    }

    public static BuildType GetGeneralBuildType(General? hero) =>
        hero?.nSoldier switch
        {
            1 => BuildType.BUILD_TYPE_REDIF_CAVALRY,
            2 => BuildType.BUILD_TYPE_REDIF_ARCHER,
            _ => BuildType.BUILD_TYPE_REDIF_INFANTRY,
        };

    /// <summary>
    /// Returns the text key of the camp's name, and its level, which is 0 until the camp is built. It is always the
    /// camp in the main city, even if the player is in another city.
    /// </summary>
    public static (string Name, int Level) CampOf(General? hero)
    {
        var camp = (int)GetGeneralBuildType(hero);
        var buildings = (API.Recived.FindVirtualObject(API.Role.MainCityUID) as VirtualCityObject)
            ?.GetBuildingRecord
            ?.Data
            ?? [];
        return (
            API.Serial.GetCityStyleSerializer<InnerCityBuildSerializer>()?.GetBuildInfo(camp)?.BuildName ?? "",
            buildings
                .Where(building => building.mBuildType == camp)
                .Select(static building => building.mBuildLevel)
                .DefaultIfEmpty()
                .Max()
        );
    }

    public static ConvetData? GetConvetData(General? hero)
    {
        if (
            hero is null
            || Tables.Get<HeroTrainingSerializer>()?.GetHeroTrainingInfo(CampOf(hero).Level) is not { } row
        )
            return null;
        var costs = row
            .CostRes.Split(',')
            .Select(static part => part.Split(':'))
            .Where(static part => part.Length == 2)
            .ToLookup(static part => Tolerant.Int(part[0]), static part => (long)Tolerant.Int(part[1]));
        return new(costs[1].LastOrDefault(), costs[2].LastOrDefault(), costs[3].LastOrDefault(), row.GetExpNew);
    }
}
