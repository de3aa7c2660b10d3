namespace Ordovan.GameLogic.RedPoint;

/// <summary>All that may wait for the player. Kinds that nobody watches yet are never on.</summary>
public sealed class RedPointManager
{
    readonly Dictionary<RedPointType, BaseRedPoint> RedPoints = [];

    /// <summary>At each entry into the game: what waits anywhere but in a city.</summary>
    public void Init()
    {
        Destroy();
        RegisterRedPoint(new MailRedPoint());
        RegisterRedPoint(new FriendRedPoint());
        RegisterRedPoint(new ReportRedPoint());
        RegisterRedPoint(new PubRedPoint());
        RegisterRedPoint(new AssistRedPoint());
        RegisterRedPoint(new HeroRedPoint());
        RegisterRedPoint(new TaskRedPoint());
        RegisterRedPoint(new SenvenLoginRedPoint());
        RegisterRedPoint(new VitalityTaskRedPoint());
        RegisterRedPoint(new LoginActivityRedPoint());
        RegisterRedPoint(new AchievementRedPoint());
        RegisterRedPoint(new OperationRedPoint());
    }

    // Its owner calls it as it does for every manager: red points hear of changes by themselves.
    public void Update() { }

    public void Destroy()
    {
        foreach (var kind in RedPoints.Keys.ToList()) UnRegisterInnerCityRedPoint(kind);
    }

    public void RegisterRedPoint(BaseRedPoint point)
    {
        if (!RedPoints.TryAdd(point.PointType, point)) return;
        point.Init();
    }

    /// <summary>What waits in the city that the player looks at. False for kinds that nobody watches yet.</summary>
    public bool RegisterInnerCityRedPoint(RedPointType kind, VirtualCityObject city)
    {
        BaseRedPoint? point = kind switch
        {
            RedPointType.RED_TYPE_TAXTION => new TaxtionRedPoint(),
            RedPointType.RED_TYPE_FORCERES => new ForceResRedPoint(),
            RedPointType.RED_TYPE_TRADE => new TradeRedpoint(city),
            _ => null,
        };
        if (point is null) return false;
        // The one before may have watched another city.
        UnRegisterInnerCityRedPoint(kind);
        RegisterRedPoint(point);
        return true;
    }

    public bool UnRegisterInnerCityRedPoint(RedPointType kind)
    {
        if (!RedPoints.Remove(kind, out var point)) return false;
        point.Destroy();
        return true;
    }

    /// <summary>Whether something of this kind waits for the player.</summary>
    public bool GetRedResult(RedPointType kind) => GetRedResult(kind, out var on) && on;
    /// <returns>False when nobody watches that kind.</returns>
    public bool GetRedResult(RedPointType type, out bool result)
    {
        var watched = RedPoints.TryGetValue(type, out var point);
        result = watched && point!.Value;
        return watched;
    }
    public int GetRedNum(RedPointType kind) => RedPoints.GetValueOrDefault(kind)?.RedNum ?? 0;
}
