namespace Ordovan.GameLogic.RedPoint;

/// <summary>Whether a camp is idle and could train reserves.</summary>
public abstract class RedifRedPoint(RedPointType type, VirtualCityObject? virtualCity, BuildType camp)
    : BaseRedPoint(type)
{
    public override void Init() =>
        Listen(
            EventDefine.BuildingRecruitRecord_Change,
            EventDefine.BuildingRecord_Change,
            EventDefine.CityReserves_Change,
            EventDefine.ResourceRecord_Change
        );

    protected override bool IsOn() => CampState.Of(virtualCity, (int)camp).CanTrain;
}

/// <summary>Whether the infantry camp is idle and could train reserves.</summary>
public sealed class InfRedifRedPoint(VirtualCityObject? city)
    : RedifRedPoint(RedPointType.RED_TYPE_INFREDIF, city, BuildType.BUILD_TYPE_REDIF_INFANTRY);

/// <summary>Whether the cavalry camp is idle and could train reserves.</summary>
public sealed class CavRedifRedPoint(VirtualCityObject? city)
    : RedifRedPoint(RedPointType.RED_TYPE_CAVREDIF, city, BuildType.BUILD_TYPE_REDIF_CAVALRY);

/// <summary>Whether the archers' camp is idle and could train reserves.</summary>
public sealed class ArcRedifRedPoint(VirtualCityObject? city)
    : RedifRedPoint(RedPointType.ED_TYPE_ARCREDIF, city, BuildType.BUILD_TYPE_REDIF_ARCHER);

/// <summary>Whether a part of the city can be unlocked.</summary>
public sealed class UnLockAreaRedPoint(VirtualCityObject? virtualCity) : BaseRedPoint(RedPointType.RED_TYPE_UNLOCK_AREA)
{
    public override void Init() => Listen(EventDefine.UnLockAreaRecord_Change);

    protected override bool IsOn() =>
        virtualCity?.GetUnlockAreaRecord?.Data.Exists(static area => area.mRegionState == Common.RegionState.CANUNLOCK)
        == true;
}

/// <summary>Whether a city's market has new goods that the player can afford.</summary>
public sealed class TradeRedpoint(VirtualCityObject? virtualCity) : BaseRedPoint(RedPointType.RED_TYPE_TRADE)
{
    public override void Init()
    {
        Listen(
            EventDefine.MarketGoodRecord_Change,
            EventDefine.CapitalRecord_Change,
            EventDefine.ResourceRecord_Change
        );
        Watch<MarketPanelService>();
    }

    protected override bool IsOn()
    {
        if (virtualCity is null)
            return false;
        var secondsLeft = virtualCity.MarketOpenTime - GameTime.GetServerTimestamp;
        if (secondsLeft <= 0)
            return false;
        CheckAgainIn(secondsLeft);
        return IsNewOffer((virtualCity.GetUID(), virtualCity.MarketOpenTime), typeof(MarketPanelService))
            && MarketPanelService.CanBuy(virtualCity);
    }
}

/// <summary>
/// Whether the player can levy resources for free. Once the free levies of the day are used up, whether they can afford
/// the next one and haven't seen its price yet. <see cref="BaseRedPoint.RedNum"/> is <see cref="Free"/>,
/// <see cref="Paid"/>, or 0 if no levy is possible.
/// </summary>
public sealed class ForceResRedPoint(VirtualCityObject? virtualCity) : BaseRedPoint(RedPointType.RED_TYPE_FORCERES)
{
    public const int Free = 2;
    const int Paid = 1;

    bool HasMill =>
        virtualCity?.GetBuildingRecord?.Data.Exists(static building =>
            building
                is {
                    mBuildLevel: > 0,
                    mBuildType: >= (int)BuildType.BUILD_TYPE_CROP_FAC and <= (int)BuildType.BUILD_TYPE_STONE_FAC
                }
        ) == true;

    public override void Init()
    {
        Follow(RolePropertyManager.ForceCollectCount, RolePropertyManager.NextForceCollectTime);
        Listen(EventDefine.CapitalRecord_Change, EventDefine.BuildingRecord_Change, EventDefine.ResourceRecord_Change);
        Watch<ImpressResPanelService>();
        Watch<CostImpressResPanelService>();
    }

    protected override bool IsOn()
    {
        RedNum = 0;
        if (virtualCity is null || !HasMill || !NextLevy.HasRoom(virtualCity))
            return false;
        var state = NextLevy.State;
        if (state == LevyState.Hurried)
            CheckAgainIn(NextLevy.FreeFrom - GameTime.GetServerTimestamp);
        RedNum = state switch
        {
            LevyState.Over => 0,
            LevyState.Free => Free,
            _ => Paid,
        };
        return state == LevyState.Free
            || state == LevyState.Paid
                && IsNewOffer(NextLevy.FreeFrom, typeof(ImpressResPanelService), typeof(CostImpressResPanelService))
                && CapitalService.OwnSilver >= NextLevy.Terms.Price;
    }
}

/// <summary>
/// Whether the player can collect a tax for free. Once the free taxes of the day are used up, whether they can afford a
/// tax decree and haven't looked at the decrees yet.
/// </summary>
public sealed class TaxtionRedPoint(VirtualCityObject? virtualCity) : BaseRedPoint(RedPointType.RED_TYPE_TAXTION)
{
    readonly TaxationGetRecord getRecord = new();
    readonly TaxationDecreeRecord taxationDecreeRecord = new();

    public override void Init()
    {
        Keep(getRecord);
        Keep(taxationDecreeRecord);
        Follow(RolePropertyManager.NEXTTAXATIONTIME);
        Listen(EventDefine.BuildingRecord_Change, EventDefine.CapitalRecord_Change);
        Watch<CostTaxationPanelService>();
    }

    protected override bool IsOn()
    {
        if (!HasTaxOffice)
            return false;
        var nextFree = API.Role.NextTaxationTime;
        switch (
            TaxRules.StateOf(
                getRecord.Data.Count,
                FreeTaxationPanelService.mMaxFreeCount,
                nextFree,
                GameTime.GetServerTimestamp
            )
        )
        {
            case TaxRules.Process.CanStart:
                return true;
            case TaxRules.Process.CoolCD:
                CheckAgainIn(nextFree - GameTime.GetServerTimestamp);
                return false;
            default:
                return IsNewOffer(nextFree, typeof(CostTaxationPanelService)) && CanAffordDecree;
        }
    }

    bool CanAffordDecree =>
        Tables
            .Get<CostTaxationConfigSerializer>()
            ?.Data?.Any(decree =>
                !taxationDecreeRecord.Contains(decree.Index) && CapitalService.OwnSilver >= decree.Cost
            ) == true;

    bool HasTaxOffice =>
        virtualCity?.GetBuildingRecord?.Data.Exists(static building =>
            building is { mBuildLevel: > 0, mBuildType: (int)BuildType.BUILD_TYPE_TAXATION }
        ) == true;
}

/// <summary>
/// Whether the shipyard can send out another fleet today, or a fleet waits for the player, for example with a reward.
/// </summary>
public sealed class VivuzovedTradeRedPoint(VirtualCityObject? virtualCity)
    : BaseRedPoint(RedPointType.RED_TYPE_RANK_SEABORNETRADE)
{
    readonly TradeHouseTaskRecord trades = new();

    public override void Init()
    {
        Listen(EventDefine.BuildingRecord_Change);
        Keep(trades);
        Follow(RolePropertyManager.TRADES_TODAY, RolePropertyManager.MAX_TRADES_A_DAY);
    }

    /// <summary>Whether another fleet can be sent out.</summary>
    bool HasFleetFree => trades.GetTradeCount() < API.Role.MaxFleets && API.Role.TradesLeft > 0;

    /// <summary>
    /// Returns whether a fleet waits for the player to pay, to sell the goods or to open free boxes. Further boxes cost
    /// silver, so the red point doesn't ask for them.
    /// </summary>
    static bool WaitsForPlayer(TradeHouseTaskData trade) =>
        trade.TaskState is TradeStage.LacksCopper or TradeStage.Returned or TradeStage.Sold;

    protected override bool IsOn() =>
        (HasFleetFree || trades.Data.Exists(WaitsForPlayer))
        && virtualCity?.GetBuildingRecord?.GetBuildInfoByType((int)BuildType.BUILD_TYPE_SHIPYARD) is { } shipyard
        && SeaTrade.FleetsOf(shipyard.mBuildLevel) > 0;
}
