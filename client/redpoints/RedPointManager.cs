namespace Ordovan.GameLogic.RedPoint;

/// <summary>All that may wait for the player. Kinds that nobody watches are never on.</summary>
public sealed class RedPointManager
{
    /// <summary>All classes, found by themselves. One whose constructor takes a city belongs to the city that the player looks at.</summary>
    static readonly Type[] classes = [.. typeof(BaseRedPoint).Assembly.GetTypes()
        .Where(static type => type.IsAssignableTo(typeof(BaseRedPoint)) && !type.IsAbstract).OrderBy(static type => type.Name, StringComparer.Ordinal)];
    static readonly Type[] ofCity = [typeof(VirtualCityObject)];
    const int FirstUnnumbered = 1000;

    readonly Dictionary<RedPointType, BaseRedPoint> RedPoints = [];

    /// <summary>The offers that the player has looked at.</summary>
    public Dictionary<RedPointType, object> Seen { get; } = [];

    /// <summary>A kind is named by its number's name, or by its class.</summary>
    public static RedPointType TypeOf(string name) => Enum.TryParse<RedPointType>(name, out var type) ? type
        : Array.FindIndex(classes, type => type.Name == name) is >= 0 and var at ? (RedPointType)(FirstUnnumbered + at)
            : throw new ArgumentException($"No red point is called {name}.");

    /// <summary>When the player enters the game: what waits anywhere but in a city.</summary>
    public void Init()
    {
        Destroy();
        foreach (var type in classes)
            if (type.GetConstructor([]) is { } make) RegisterRedPoint((BaseRedPoint)make.Invoke([]));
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

    /// <summary>What waits in the city that the player looks at.</summary>
    public void RegisterInnerCityRedPoint(VirtualCityObject mCityObject)
    {
        // Those before may have watched another city.
        UnRegisterInnerCityRedPoint();
        foreach (var type in classes)
            if (type.GetConstructor(ofCity) is { } make) RegisterRedPoint((BaseRedPoint)make.Invoke([mCityObject]));
    }

    public void UnRegisterInnerCityRedPoint()
    {
        foreach (var point in RedPoints.Values.Where(static point => point.GetType().GetConstructor(ofCity) is not null).ToList())
        {
            RedPoints.Remove(point.PointType);
            point.Destroy();
        }
    }

    /// <summary>The player looks at an offer.</summary>
    public void Look(RedPointType type, object offer)
    {
        Seen[type] = offer;
        RedPoints.GetValueOrDefault(type)?.Changed();
    }

    /// <summary>Whether something of this kind waits for the player.</summary>
    public bool GetRedResult(RedPointType type) => RedPoints.TryGetValue(type, out var point) && point.Value;
    /// <summary>How many wait, for kinds that count.</summary>
    public int GetRedNum(RedPointType type) => RedPoints.GetValueOrDefault(type)?.RedNum ?? 0;
}
