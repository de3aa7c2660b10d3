namespace Ordovan.GameLogic.RedPoint;

/// <summary>All that may wait for the player. Kinds that nobody watches are never on.</summary>
public sealed class RedPointManager
{
    readonly Dictionary<RedPointType, BaseRedPoint> RedPoints = [];

    /// <summary>The offers that the player has looked at.</summary>
    public Dictionary<RedPointType, object> Seen { get; } = [];

    /// <summary>When the player enters the game: what waits anywhere but in a city.</summary>
    public void Init()
    {
        Destroy();
        foreach (var point in (BaseRedPoint[])
        [
            new TaskRedPoint(), new OtherTaskRedPoint(), new SenvenLoginRedPoint(), new AchievementRedPoint(), new EraRedPoint(), new NewEraRedPoint(),
            new MailRedPoint(), new FriendRedPoint(), new GuildRedPoint(), new HongBaoRedPoint(),
            new PubRedPoint(), new HeroAssistRedPoint(), new HeroRedPoint(), new TrainGeneralRedPoint(),
            new ArmyRedPoint(), new BattleReportRedPoint(), new ChallengeRedPoint(), new BattleArenaRedPoint(),
            new ChallengFomationRedPoint(), new ChallengeGeneralRedPoint(), new ChallengeEliteRedPoint(), new ChallengNewFomationRedPoint(), new ChallengRankFomationRedPoint(),
            new VitalityTaskRedPoint(), new LoginActivityRedPoint(), new TreasureRedPoint(), new CollectLandRedPoint(), new WorldSinguSeedRedPoint(), new RuinsBattleRedPoint(),
            new OperationRedPoint(),
            new TroopsRedPoint(), new WelfareActivityRedPoint(), new WelfareExchangeRedPoint(), new WelfareGrouthRedPoint(), new WelfareInvestRedPoint(),
            new WelfareWeekRedPoint(), new WelfareMonthRedPoint(), new WelfareFirstPayRedPoint(), new WelfareFoundationRedPoint(),
        ]) RegisterRedPoint(point);
        if (!LaunchInfo.bQQ) return;
        foreach (var point in HallRedPoint.All) RegisterRedPoint(point);
    }

    /// <summary>The player is back after a lost connection: anything may have changed meanwhile.</summary>
    public void Reset()
    {
        foreach (var point in RedPoints.Values) point.Changed();
    }

    /// <summary>The server's clock is another one.</summary>
    public void Update()
    {
        foreach (var point in RedPoints.Values) point.Update();
    }

    public void Destroy()
    {
        foreach (var point in RedPoints.Values) point.Destroy();
        RedPoints.Clear();
        Seen.Clear();
    }

    public void RegisterRedPoint(BaseRedPoint point)
    {
        if (!RedPoints.TryAdd(point.PointType, point)) return;
        point.Init();
        point.Changed();
    }

    /// <summary>What waits in the city that the player looks at. False for kinds that belong to no city.</summary>
    public bool RegisterInnerCityRedPoint(RedPointType redPointType, VirtualCityObject? mCityObject)
    {
        BaseRedPoint? point = redPointType switch
        {
            RedPointType.RED_TYPE_TRADE => new TradeRedpoint(mCityObject),
            RedPointType.RED_TYPE_INFREDIF => new InfRedifRedPoint(mCityObject),
            RedPointType.RED_TYPE_CAVREDIF => new CavRedifRedPoint(mCityObject),
            RedPointType.ED_TYPE_ARCREDIF => new ArcRedifRedPoint(mCityObject),
            RedPointType.RED_TYPE_TAXTION => new TaxtionRedPoint(mCityObject),
            RedPointType.RED_TYPE_FORCERES => new ForceResRedPoint(mCityObject),
            RedPointType.RED_TYPE_UNLOCK_AREA => new UnLockAreaRedPoint(mCityObject),
            RedPointType.RED_TYPE_RANK_SEABORNETRADE => new VivuzovedTradeRedPoint(mCityObject),
            _ => null,
        };
        if (point is null) return false;
        // The one before may have watched another city.
        UnRegisterInnerCityRedPoint(redPointType);
        RegisterRedPoint(point);
        return true;
    }

    public bool UnRegisterInnerCityRedPoint(RedPointType type)
    {
        if (!RedPoints.Remove(type, out var point)) return false;
        point.Destroy();
        return true;
    }

    /// <summary>Whether something of this kind waits for the player.</summary>
    public bool GetRedResult(RedPointType type) => RedPoints.TryGetValue(type, out var point) && point.Value;
    /// <summary>How many wait, for kinds that count.</summary>
    public int GetRedNum(RedPointType type) => RedPoints.GetValueOrDefault(type)?.RedNum ?? 0;
}
