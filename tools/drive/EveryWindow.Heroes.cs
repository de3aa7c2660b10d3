/*
 * Pairs the names of the hero, soldier and pub windows with what is needed to open each one. The
 * list itself holds lambdas, so a hero or card is not looked up while the list is being built. The
 * members below it make the arguments that several entries share, and they start from BestHero,
 * which reads the running client's data. Some entries lean on what GiveGoods puts into the world,
 * such as the guest in the pub, so the world has to be prepared before these windows are opened.
 */
using Common;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;

namespace Drive;

// The windows about heroes and their soldiers, and those of the pub.
public static partial class EveryWindow
{
    /// <summary>
    /// Most entries use Of with a name and, where needed, a lambda for the arguments. Two entries
    /// use new and bring their own opening action: TalentTreePreviewPanel goes through UITools, and
    /// HeroSoldierUpgradeCardPanel names its service type. In both forms the name must be that of
    /// the window which appears, because Open waits for it and Save uses it for the picture's file.
    /// PubInterActPanel must use the same Guest and GuestPlace that GiveGoods writes to the
    /// player's pub.
    /// </summary>
    static IReadOnlyList<Window> OfHeroes { get; } =
    [
        Of("HeroCardsPanel"),
        Of("NewHeroCardInfoPanel", HeroPage),
        Of("HeroCardInfoPanel", HeroPage),
        Of("HeroUpPanel", static () => BestHero),
        Of("HeroFormationInfoPanel", static () =>
            new HeroFormationInfoPanelService.Arguments(
                FormationEditorPanel.GetFormationByFormationId(BestHero)[0],
                BestHero
            )
        ),
        Of("HeroPropDetail", static () =>
            new HeroPropDetailService.Arguments(BestHero, HeroPropDetailService.PropDetailType.Atk)
        ),
        Of("HeroLevelUpPanel", static () => BestHero),
        Of("HeroCardAdvancePanel", static () => BestHero),
        Of("HeroSkillUpPanel", static () => new HeroSkillUpPanelService.Arguments(BestHero)),
        Of("HeroTalentTreePanel", static () => new HeroTalentTreePanelService.Arguments(BestHero)),
        Of("TalentTreeLearnPanel", static () => new TalentTreeLearnPanelService.Arguments(BestHero, Slot: 0)),
        Of("NewHeroFormationInfoPanel", static () => BestHero),
        Of("ObtainFreeTalentPanel", static () => new ObtainFreeTalentPanelService.Arguments(Book)),
        new("TalentTreePreviewPanel", static () => API.UITools.OnShowDropUI("TalentPages1")),
        Of("HeroEvoPanel", static () => Ordovan.GameLogic.Xml.Serializer.DSerMgr.Ins.GetEvoInfoByHeroID("Hero4003")),
        Of("HeroCardMaterialPanel", static () => CardOf("SoldierUpgrade11")),
        Of("TrainGeneralPanel"),
        Of("AcquiringWayPanel", static () =>
            new AcquiringWayPanelService.Arguments(AcquirType.Soldier, Soldiers: Spears)
        ),
        Of("AssistInteractPanel"),
        Of("AssistLearnPanel", static () => BestHero),
        Of("AssistChoicePanel", static () =>
            new AssistChoicePanelService.Arguments(HeroAssistDef.OfficerType.OT_TALLAGE)
        ),
        Of("AssistInfoPanel", static () => new AssistInfoPanelService.Arguments(BestHero)),
        Of("AssistSkillInfoPanel", static () =>
            new AssistSkillItemData(OfficerSkills.Diligence, level: 2, HeroAssistDef.AssistJobType.AJT_OFFICER)
        ),
        Of("GrowthRewardPanel"),
        Of("HeroEquipPanel", static () => BestHero),
        Of("EquipPropPanel", static () => Equipment),
        Of("HeroEquipSubPanel", static () => new HeroEquipSubPanelService.Arguments(Equipment, BestHero)),
        Of("EquipCompoundPanel", static () => new EquipCompoundPanelService.Arguments(CardOf("EquipBlade1"))),
        Of("HeroSoldierEvoPanel", static () => Soldiers(LearnedSpears)),
        Of("HeroSoldierInfoPanel", static () => new HeroSoldierInfoPanelService.Arguments(Spears)),
        Of("HeroSoldierUpgradePanel", static () => Soldiers()),
        Of("HeroSoldierChangePanel", static () => Soldiers(Hammers)),
        Of("HeroSoldierUnLockPanel", static () => Soldiers()),
        new("HeroSoldierUpgradeCardPanel", static () => API.UIService.Open<HeroSoldierUpgradeCardService>(Soldiers())),
        Of("SoldierLearnPanel", static () =>
            new SoldierLearnPanelService.Arguments(SoldierLearnPanelService.LearnType.Learn, BestHero, Spears)
        ),
        Of("ConfirmChangeSoldierPanel", static () =>
            new ConfirmChangeSoldierPanelService.Arguments(
                BestHero,
                OldSoldiers: Spears,
                OldLevel: 1,
                NewSoldiers: Hammers
            )
        ),
        Of("HeroDropCardsPanel", static () =>
            new HeroDropCardsPanelService.Arguments(
                new PubCardPack { nCardPackId = 2, nSource = CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE }
            )
        ),
        Of("PubInviteHeroPanel"),
        Of("PubRecruitPanel"),
        Of("PubInterActPanel", static () =>
            new PubRecruitPanelService.CardRecruitInfo(
                GuestPlace,
                Tables.Get<Ordovan.Lanuch.Serializer.HeroSerializer>()!.GetHeroInfoByHeroId(Guest)!,
                favor: 0,
                strInterAct: ""
            )
        ),
        Of("GetHeroCradPanel", static () => new GetHeroCradPanelService.Arguments(HeroCardSouce.PubRecruit, BestHero)),
        Of("HeroChallengeRewardPanel"),
    ];

    /// <summary>
    /// Takes the first hero in the service's list; nothing is compared here, so the order of that
    /// list decides which hero it is. It is looked up again at each use, and fails if the service
    /// is not running or the player has no hero.
    /// </summary>
    static General BestHero => API.DataService.Running<GeneralInfoService>()!.GetGeneralAll()[0];

    /// <summary>
    /// A method rather than a property, so that two entries can pass it by name as the maker of
    /// their arguments.
    /// </summary>
    static NewHeroCardInfoPanelSvr.Arguments HeroPage() => new(BestHero);

    /// <summary>
    /// Without an argument this means the spears, as for the upgrade and unlock windows.
    /// HeroSoldierEvoPanel passes LearnedSpears, and HeroSoldierChangePanel passes Hammers.
    /// </summary>
    static SoldiersOfHero Soldiers(int type = Spears) => new(BestHero, type);

    /// <summary>
    /// Makes a new card at each use, so the two windows that show it don't share one object. Its
    /// data comes from the hero lookup, under an equipment ID. Amount and level are fixed here and
    /// don't depend on what the player owns.
    /// </summary>
    static MaterialCard Equipment =>
        new(
            HeroManager.Instance.GetHeroInfoByHeroId("EquipBlade1")!,
            amount: 1,
            bHandBook: true,
            nLevel: 1,
            soldierLvType: 0
        );
}
