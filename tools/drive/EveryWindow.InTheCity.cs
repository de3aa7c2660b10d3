/*
 * Lists the windows that need the city scene, which Open shows last, after Newcomer.EnterCity.
 * Their arguments name buildings by kind and plot, and these must agree with what BuildCity puts
 * on the plots.
 */
using Common;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using Ordovan.Logic.InnerCity;

namespace Drive;

// The windows that open in a city.
public static partial class EveryWindow
{
    /// <summary>
    /// Open also reads this list to decide whether to enter the city: if names were given and none
    /// of them is here, it returns while still on the map. A window listed here by mistake would
    /// thus cost a change of scene. DailyTaskPanel takes its person from the scene that is shown,
    /// so its lambda fails before the city is open. BuildSpeedUpPanel gets the barracks, because
    /// that is where BuildCity leaves an upgrade running.
    /// </summary>
    public static IReadOnlyList<Window> InTheCity { get; } =
    [
        Of("UpgradeBuildPanel", static () =>
            new UpgradeBuildPanelService.Arguments(new(Castle, CastlePlot), BuildUpGrade.Upgrade)
        ),
        Of("BuildDetailsPanel", static () => new BuildingOnPlot(Castle, CastlePlot)),
        Of("BuildSpeedUpPanel", static () => new BuildingOnPlot(Barracks, BarracksPlot)),
        Of("ConstructPanel", static () => new ConstructPanelService.Arguments(MeadowPlot)),
        Of("NewGeneralChallengePanel"),
        Of("NewChallengePanel"),
        Of("ChallengePanel", static () => ChallengeType.CHALLENGE_FORMATION),
        Of("GuaRewardPreviewPanel"),
        Of("RankChallengePanel"),
        Of("RankChaRewardPanel"),
        Of("ChallengeRankPanel"),
        Of("NewFormationChallengePanel"),
        Of("RecruitRedifPanel", static () =>
            new RecruitRedifPanelService.Arguments(new(Barracks, BarracksPlot), API.Role.MainCityUID)
        ),
        Of("TechnologyPanel"),
        Of("FreeTaxationPanel"),
        Of("CostTaxationPanel"),
        Of("MarketPanel"),
        Of("ResTradePanel"),
        Of("ImpressResPanel", static () => new ImpressResPanelService.Arguments(CropMill)),
        Of("CostImpressResPanel", static () => ResType.RESOURCE_TYPE_CROP),
        Of("CDialogPanel", static () => new CDialogDataFromOuter(Lessons, title: "")),
        Of("DailyTaskPanel", static () =>
            new DailyTaskPanelService.Arguments(
                Affair: 1,
                Row: 0,
                MainCitySceneService.Shown!.SceneHelper.GetNpcInfo(Crier)
            )
        ),
        Of("UnLockRegionPanel", static () => new UnLockRegionPanelService.Arguments(Meadow)),
        Of("ChooseArmyPanel", static () => new ChooseArmyPanelService.Arguments(
                new RegionAttack(x: 0, y: 0)
                {
                    strCityUID = API.Role.MainCityUID,
                    RegionID = Meadow,
                    Troops = 100,
                    Level = 1,
                }
            )),
    ];
}
