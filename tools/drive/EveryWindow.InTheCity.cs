using Common;
using Engine;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;
using Ordovan.Logic.InnerCity;

namespace Drive;

// The windows that open in a city.
public static partial class EveryWindow
{
    public static IReadOnlyList<Window> InTheCity { get; } =
    [
        Of("UpgradeBuildPanel", static () =>
            VarStores.Of(new UpgradeBuildPanelService.Arguments(new(Castle, CastlePlot), BuildUpGrade.Upgrade))
        ),
        Of("BuildDetailsPanel", static () => VarStores.Of(new BuildingOnPlot(Castle, CastlePlot))),
        Of("BuildSpeedUpPanel", static () => VarStores.Of(new BuildingOnPlot(Barracks, BarracksPlot))),
        Of("ConstructPanel", static () => VarStores.Of(new ConstructPanelService.Arguments(MeadowPlot))),
        Of("NewGeneralChallengePanel"),
        Of("NewChallengePanel"),
        Of("ChallengePanel", static () => VarStores.Of(ChallengeType.CHALLENGE_FORMATION)),
        Of("GuaRewardPreviewPanel"),
        Of("RankChallengePanel"),
        Of("RankChaRewardPanel"),
        Of("ChallengeRankPanel"),
        Of("NewFormationChallengePanel"),
        Of("RecruitRedifPanel", static () =>
            VarStores.Of(new RecruitRedifPanelService.Arguments(new(Barracks, BarracksPlot), API.Role.MainCityUID))
        ),
        Of("TechnologyPanel"),
        Of("FreeTaxationPanel"),
        Of("CostTaxationPanel"),
        Of("MarketPanel"),
        Of("ResTradePanel"),
        Of("ImpressResPanel", static () => VarStores.Of(new ImpressResPanelService.Arguments(CropMill))),
        Of("CostImpressResPanel", static () => VarStores.Of(ResType.RESOURCE_TYPE_CROP)),
        Of("CDialogPanel", static () => VarStores.Of(new CDialogDataFromOuter(Lessons, title: ""))),
        Of("DailyTaskPanel", static () =>
            VarStores.Of(
                new DailyTaskPanelService.Arguments(
                    Affair: 1,
                    Row: 0,
                    MainCitySceneService.Shown!.SceneHelper.GetNpcInfo(Crier)
                )
            )
        ),
        Of("UnLockRegionPanel", static () => VarStores.Of(new UnLockRegionPanelService.Arguments(Meadow))),
        Of("ChooseArmyPanel", static () => VarStores.Of(
                new ChooseArmyPanelService.Arguments(
                    new RegionAttack(0, 0)
                    {
                        strCityUID = API.Role.MainCityUID,
                        RegionID = Meadow,
                        Troops = 100,
                        Level = 1,
                    }
                )
            )),
    ];
}
