namespace Ordovan.GameLogic.BuildDetailsLogic;

// Most of these classes only say which table contains the details, and how to read a row: first the level, and then the
// columns in the order of their headers.

/// <summary>The details of the infantry camp.</summary>
public sealed class InfantryBuildDetail()
    : RecruitBuildDetail<InfantryDetailSerializer, InfantryDetailInfo>(
        static row => row.Level,
        static row => row.Time,
        static row => row.Res,
        speedBonus: static city => city.InfRecruitSpeedAdd,
        capacityBonus: static city => city.InfRecruitExtLimit
    );

/// <summary>The details of the stables, where cavalry is trained.</summary>
public sealed class CavalryBuildDetail()
    : RecruitBuildDetail<CavalryDetailSerializer, CavalryDetailInfo>(
        static row => row.Level,
        static row => row.Time,
        static row => row.Res,
        speedBonus: static city => city.CavRecruitSpeedAdd,
        capacityBonus: static city => city.CavRecruitExtLimit
    );

/// <summary>The details of the archery range, where archers are trained.</summary>
public sealed class ArcherBuildDetail()
    : RecruitBuildDetail<ArcherDetailSerializer, ArcherDetailInfo>(
        static row => row.Level,
        static row => row.Time,
        static row => row.Res,
        speedBonus: static city => city.ArcRecruitSpeedAdd,
        capacityBonus: static city => city.ArcRecruitExtLimit
    );

/// <summary>
/// The details of a castle, which have two columns. The list of current effects shows either both or none, depending on
/// the style of the first one.
/// </summary>
public abstract class CastleDetails<TTable, TRow>(Func<TRow, int> level, params Func<TRow, string>[] columns)
    : TableBuildDetail<TTable, TRow>(level, columns)
    where TTable : Serializer<TRow>, ITableFile
    where TRow : class, MemoryPack.IMemoryPackable<TRow>
{
    protected override DetailStyleType GetColumnStyle(int column) => base.GetColumnStyle(1);
}

/// <summary>The details of the castle in a main city.</summary>
public sealed class CastleBuildDetail()
    : CastleDetails<CastleDetailSerializer, CastleDetailInfo>(
        static row => row.Level,
        static row => row.EffectDes,
        static row => row.CastleTaxAdd
    );

/// <summary>The details of the castle in a branch city.</summary>
public sealed class SubCastleBuildDetail()
    : CastleDetails<CastleDetailSubSerializer, CastleDetailSubInfo>(
        static row => row.Level,
        static row => row.EffectDes,
        static row => row.CastleTaxAdd
    );

/// <summary>The details of the command hall in a main city, which the table calls commander house.</summary>
public sealed class BarracksBuildDetail()
    : TableBuildDetail<CommanderHouseDetailSerializer, CommanderHouseDetailInfo>(
        static row => row.Level,
        static row => row.HeroLeadership,
        static row => row.Manpower
    );

/// <summary>The details of the command hall in a branch city, which the table calls commander house.</summary>
public sealed class SubBarracksBuildDetail()
    : TableBuildDetail<CommanderHouseDetailSubSerializer, CommanderHouseDetailSubInfo>(
        static row => row.Level,
        static row => row.Manpower
    );

/// <summary>The details of the pub in a main city.</summary>
public sealed class TavernBuildDetail()
    : TableBuildDetail<TavernDetailSerializer, TavernDetailInfo>(
        static row => row.Level,
        static row => row.WorldRecruitCD
    );

/// <summary>The details of the pub in a branch city.</summary>
public sealed class SubTavernBuildDetail()
    : TableBuildDetail<TavernDetailSubSerializer, TavernDetailSubInfo>(
        static row => row.Level,
        static row => row.RegionRecruitCD
    );

/// <summary>The details of the embassy.</summary>
public sealed class EmbassyBuildDetail()
    : TableBuildDetail<EmbassyDetailSerializer, EmbassyDetailInfo>(
        static row => row.Level,
        static row => row.HelpTimeReduce,
        static row => row.HelpNumbers
    );

/// <summary>The details of the grain mill, which increases the production of crops.</summary>
public sealed class CropFacBuildDetail()
    : TableBuildDetail<CropFacDetailSerializer, CropFacDetailInfo>(
        static row => row.Level,
        static row => row.CropSpeedAdd
    );

/// <summary>The details of the sawmill, which increases the production of wood.</summary>
public sealed class WoodFacBuildDetail()
    : TableBuildDetail<WoodFacDetailSerializer, WoodFacDetailInfo>(
        static row => row.Level,
        static row => row.WoodSpeedAdd
    );

/// <summary>The details of the smeltery, which increases the production of metal.</summary>
public sealed class MetalFacBuildDetail()
    : TableBuildDetail<MetalFacDetailSerializer, MetalFacDetailInfo>(
        static row => row.Level,
        static row => row.MetalSpeedAdd
    );

/// <summary>The details of the masons' yard, which increases the production of stone.</summary>
public sealed class StoneFacBuildDetail()
    : TableBuildDetail<StoneFacDetailSerializer, StoneFacDetailInfo>(
        static row => row.Level,
        static row => row.StoneSpeedAdd
    );

/// <summary>The details of the tax office in a main city.</summary>
public sealed class TaxationBuildDetail()
    : TableBuildDetail<TaxationDetailSerializer, TaxationDetailInfo>(
        static row => row.Level,
        static row => row.TaxtionRatio
    );

/// <summary>The details of the tax office in a branch city.</summary>
public sealed class SubTaxationBuildDetail()
    : TableBuildDetail<TaxationDetailSubSerializer, TaxationDetailSubInfo>(
        static row => row.Level,
        static row => row.TaxtionRatio
    );

/// <summary>The details of the market.</summary>
public sealed class TradeBuildDetail()
    : TableBuildDetail<TradeDetailSerializer, TradeDetailInfo>(static row => row.Level, static row => row.GroupCount);

/// <summary>The details of the storehouse in a main city.</summary>
public sealed class StorageBuildDetail()
    : TableBuildDetail<StorageDetailSerializer, StorageDetailInfo>(
        static row => row.Level,
        static row => row.MaxCrop,
        static row => row.MaxWood,
        static row => row.MaxMetal,
        static row => row.MaxStone
    );

/// <summary>The details of the storehouse in a branch city.</summary>
public sealed class SubStorageBuildDetail()
    : TableBuildDetail<StorageDetailSubSerializer, StorageDetailSubInfo>(
        static row => row.Level,
        static row => row.MaxCrop,
        static row => row.MaxWood,
        static row => row.MaxMetal,
        static row => row.MaxStone
    );

/// <summary>The details of the city wall.</summary>
public sealed class WallBuildDetail()
    : TableBuildDetail<WallDetailSerializer, WallDetailInfo>(static row => row.Level, static row => row.Durability);

/// <summary>The details of the academy.</summary>
public sealed class TechnologyBuildDetail()
    : TableBuildDetail<TechnologyCenterDetialSerializer, TechnologyCenterDetialInfo>(
        static row => row.Level,
        static row => row.TechSpeedUp,
        static row => row.TechCostReduce
    );

/// <summary>The details of the theatre.</summary>
public sealed class CultureBuildDetail()
    : TableBuildDetail<CultureCenterDetialSerializer, CultureCenterDetialInfo>(
        static row => row.Level,
        static row => row.ArtSpeedUp,
        static row => row.ArtCostReduce
    );

/// <summary>The details of the drill ground, which increases the number of armies that the player can have.</summary>
public sealed class DrillGroundBuildDetail()
    : TableBuildDetail<DrillGroundDetialSerializer, DrillGroundDetialInfo>(
        static row => row.Level,
        static row => row.ArmyCount.ToString()
    );

/// <summary>The details of the barracks for reinforcements from the alliance.</summary>
public sealed class AllianceBarracksBuildDetail()
    : TableBuildDetail<AllianceBarracksDetialSerializer, AllianceBarracksDetialInfo>(
        static row => row.Level,
        static row => row.ReinforcementsCount.ToString()
    );

/// <summary>The details of the watchtower in a main city.</summary>
public sealed class TowerBuildDetail()
    : TableBuildDetail<TowerDetailSerializer, TowerDetailInfo>(static row => row.Level, static row => row.TowerDes);

/// <summary>The details of the watchtower in a branch city.</summary>
public sealed class SubTowerBuildDetail()
    : TableBuildDetail<TowerDetailSubSerializer, TowerDetailSubInfo>(
        static row => row.Level,
        static row => row.TowerDes
    );

/// <summary>The details of the traps in a main city.</summary>
public sealed class TrapBuildDetail()
    : TableBuildDetail<TrapDetailSerializer, TrapDetailInfo>(static row => row.Level, static row => row.TrapDes);

/// <summary>The details of the traps in a branch city.</summary>
public sealed class SubTrapBuildDetail()
    : TableBuildDetail<TrapDetailSubSerializer, TrapDetailSubInfo>(static row => row.Level, static row => row.TrapDes);

/// <summary>The details of a farm in a main city.</summary>
public sealed class FarmlandBuildDetail()
    : TableBuildDetail<FarmlandDetailSerializer, FarmlanddetailInfo>(static row => row.Level, static row => row.Output);

/// <summary>The details of a farm in a branch city.</summary>
public sealed class SubFarmlandBuildDetail()
    : TableBuildDetail<FarmlandDetailSubSerializer, FarmlandDetailSubInfo>(
        static row => row.Level,
        static row => row.Output
    );

/// <summary>The details of a lumber camp in a main city. It produces wood, despite the name.</summary>
public sealed class MillBuildDetail()
    : TableBuildDetail<MillDetailSerializer, MillDetailInfo>(static row => row.Level, static row => row.Output);

/// <summary>The details of a lumber camp in a branch city. It produces wood, despite the name.</summary>
public sealed class SubMillBuildDetail()
    : TableBuildDetail<MillDetailSubSerializer, MillDetailSubInfo>(static row => row.Level, static row => row.Output);

/// <summary>The details of a mine in a main city.</summary>
public sealed class MetalBuildDetail()
    : TableBuildDetail<MetalDetailSerializer, MetalDetailInfo>(static row => row.Level, static row => row.Output);

/// <summary>The details of a mine in a branch city.</summary>
public sealed class SubMetalBuildDetail()
    : TableBuildDetail<MetalDetailSubSerializer, MetalDetailSubInfo>(static row => row.Level, static row => row.Output);

/// <summary>The details of a quarry in a main city.</summary>
public sealed class StoneBuildDetail()
    : TableBuildDetail<StoneDetailSerializer, StoneDetailInfo>(static row => row.Level, static row => row.Output);

/// <summary>The details of a quarry in a branch city.</summary>
public sealed class SubStoneBuildDetail()
    : TableBuildDetail<StoneDetailSubSerializer, StoneDetailSubInfo>(static row => row.Level, static row => row.Output);

/// <summary>
/// The details of the building for sea trade. Its table is already loaded, so they are complete immediately and no
/// event is sent.
/// </summary>
public sealed class InnerSeaTradeBuildDetail : BaseBuildDetail
{
    public override void Init(int type, int level)
    {
        base.Init(type, level);
        LoadCfg();
    }

    void LoadCfg()
    {
        Data.Clear();
        var tradeHouseCount = Tables.Get<DTradeHouseBaseDataSer>()?.GetData()?.Length ?? 0;
        foreach (var row in Tables.Get<DInnerSeaTradeSer>()?.Datas ?? [])
            AddRow(
                row.Level,
                [
                    row.Des,
                    row.Faster,
                    $"{SeaTrade.FleetsOf(row.Level)}",
                    $"{Math.Min(tradeHouseCount, SeaTrade.HousesOf(row.Level))}",
                ]
            );
    }
}
