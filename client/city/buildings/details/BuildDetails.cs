namespace Ordovan.GameLogic.BuildDetailsLogic;

// Most of these classes only say which table contains the details, and how to read a row: first the level, and then the
// columns in the order of their headers.
public sealed class InfantryBuildDetail()
    : RecruitBuildDetail<InfantryDetailSerializer, InfantryDetailInfo>(
        static row => row.Level,
        static row => row.Time,
        static row => row.Res,
        speedBonus: static city => city.InfRecruitSpeedAdd,
        capacityBonus: static city => city.InfRecruitExtLimit
    );

public sealed class CavalryBuildDetail()
    : RecruitBuildDetail<CavalryDetailSerializer, CavalryDetailInfo>(
        static row => row.Level,
        static row => row.Time,
        static row => row.Res,
        speedBonus: static city => city.CavRecruitSpeedAdd,
        capacityBonus: static city => city.CavRecruitExtLimit
    );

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

public sealed class CastleBuildDetail()
    : CastleDetails<CastleDetailSerializer, CastleDetailInfo>(
        static row => row.Level,
        static row => row.EffectDes,
        static row => row.CastleTaxAdd
    );

public sealed class SubCastleBuildDetail()
    : CastleDetails<CastleDetailSubSerializer, CastleDetailSubInfo>(
        static row => row.Level,
        static row => row.EffectDes,
        static row => row.CastleTaxAdd
    );

public sealed class BarracksBuildDetail()
    : TableBuildDetail<CommanderHouseDetailSerializer, CommanderHouseDetailInfo>(
        static row => row.Level,
        static row => row.HeroLeadership,
        static row => row.Manpower
    );

public sealed class SubBarracksBuildDetail()
    : TableBuildDetail<CommanderHouseDetailSubSerializer, CommanderHouseDetailSubInfo>(
        static row => row.Level,
        static row => row.Manpower
    );

public sealed class TavernBuildDetail()
    : TableBuildDetail<TavernDetailSerializer, TavernDetailInfo>(
        static row => row.Level,
        static row => row.WorldRecruitCD
    );

public sealed class SubTavernBuildDetail()
    : TableBuildDetail<TavernDetailSubSerializer, TavernDetailSubInfo>(
        static row => row.Level,
        static row => row.RegionRecruitCD
    );

public sealed class EmbassyBuildDetail()
    : TableBuildDetail<EmbassyDetailSerializer, EmbassyDetailInfo>(
        static row => row.Level,
        static row => row.HelpTimeReduce,
        static row => row.HelpNumbers
    );

public sealed class CropFacBuildDetail()
    : TableBuildDetail<CropFacDetailSerializer, CropFacDetailInfo>(
        static row => row.Level,
        static row => row.CropSpeedAdd
    );

public sealed class WoodFacBuildDetail()
    : TableBuildDetail<WoodFacDetailSerializer, WoodFacDetailInfo>(
        static row => row.Level,
        static row => row.WoodSpeedAdd
    );

public sealed class MetalFacBuildDetail()
    : TableBuildDetail<MetalFacDetailSerializer, MetalFacDetailInfo>(
        static row => row.Level,
        static row => row.MetalSpeedAdd
    );

public sealed class StoneFacBuildDetail()
    : TableBuildDetail<StoneFacDetailSerializer, StoneFacDetailInfo>(
        static row => row.Level,
        static row => row.StoneSpeedAdd
    );

public sealed class TaxationBuildDetail()
    : TableBuildDetail<TaxationDetailSerializer, TaxationDetailInfo>(
        static row => row.Level,
        static row => row.TaxtionRatio
    );

public sealed class SubTaxationBuildDetail()
    : TableBuildDetail<TaxationDetailSubSerializer, TaxationDetailSubInfo>(
        static row => row.Level,
        static row => row.TaxtionRatio
    );

public sealed class TradeBuildDetail()
    : TableBuildDetail<TradeDetailSerializer, TradeDetailInfo>(static row => row.Level, static row => row.GroupCount);

public sealed class StorageBuildDetail()
    : TableBuildDetail<StorageDetailSerializer, StorageDetailInfo>(
        static row => row.Level,
        static row => row.MaxCrop,
        static row => row.MaxWood,
        static row => row.MaxMetal,
        static row => row.MaxStone
    );

public sealed class SubStorageBuildDetail()
    : TableBuildDetail<StorageDetailSubSerializer, StorageDetailSubInfo>(
        static row => row.Level,
        static row => row.MaxCrop,
        static row => row.MaxWood,
        static row => row.MaxMetal,
        static row => row.MaxStone
    );

public sealed class WallBuildDetail()
    : TableBuildDetail<WallDetailSerializer, WallDetailInfo>(static row => row.Level, static row => row.Durability);

public sealed class TechnologyBuildDetail()
    : TableBuildDetail<TechnologyCenterDetialSerializer, TechnologyCenterDetialInfo>(
        static row => row.Level,
        static row => row.TechSpeedUp,
        static row => row.TechCostReduce
    );

public sealed class CultureBuildDetail()
    : TableBuildDetail<CultureCenterDetialSerializer, CultureCenterDetialInfo>(
        static row => row.Level,
        static row => row.ArtSpeedUp,
        static row => row.ArtCostReduce
    );

public sealed class DrillGroundBuildDetail()
    : TableBuildDetail<DrillGroundDetialSerializer, DrillGroundDetialInfo>(
        static row => row.Level,
        static row => row.ArmyCount.ToString()
    );

public sealed class AllianceBarracksBuildDetail()
    : TableBuildDetail<AllianceBarracksDetialSerializer, AllianceBarracksDetialInfo>(
        static row => row.Level,
        static row => row.ReinforcementsCount.ToString()
    );

public sealed class TowerBuildDetail()
    : TableBuildDetail<TowerDetailSerializer, TowerDetailInfo>(static row => row.Level, static row => row.TowerDes);

public sealed class SubTowerBuildDetail()
    : TableBuildDetail<TowerDetailSubSerializer, TowerDetailSubInfo>(
        static row => row.Level,
        static row => row.TowerDes
    );

public sealed class TrapBuildDetail()
    : TableBuildDetail<TrapDetailSerializer, TrapDetailInfo>(static row => row.Level, static row => row.TrapDes);

public sealed class SubTrapBuildDetail()
    : TableBuildDetail<TrapDetailSubSerializer, TrapDetailSubInfo>(static row => row.Level, static row => row.TrapDes);

public sealed class FarmlandBuildDetail()
    : TableBuildDetail<FarmlandDetailSerializer, FarmlanddetailInfo>(static row => row.Level, static row => row.Output);

public sealed class SubFarmlandBuildDetail()
    : TableBuildDetail<FarmlandDetailSubSerializer, FarmlandDetailSubInfo>(
        static row => row.Level,
        static row => row.Output
    );

public sealed class MillBuildDetail()
    : TableBuildDetail<MillDetailSerializer, MillDetailInfo>(static row => row.Level, static row => row.Output);

public sealed class SubMillBuildDetail()
    : TableBuildDetail<MillDetailSubSerializer, MillDetailSubInfo>(static row => row.Level, static row => row.Output);

public sealed class MetalBuildDetail()
    : TableBuildDetail<MetalDetailSerializer, MetalDetailInfo>(static row => row.Level, static row => row.Output);

public sealed class SubMetalBuildDetail()
    : TableBuildDetail<MetalDetailSubSerializer, MetalDetailSubInfo>(static row => row.Level, static row => row.Output);

public sealed class StoneBuildDetail()
    : TableBuildDetail<StoneDetailSerializer, StoneDetailInfo>(static row => row.Level, static row => row.Output);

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
                    $"{Math.Min(tradeHouseCount, SeaTrade.HarboursOf(row.Level))}",
                ]
            );
    }
}
