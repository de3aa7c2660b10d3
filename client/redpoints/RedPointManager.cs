namespace Ordovan.GameLogic.RedPoint;

/// <summary>All red points. A type without a class is never on.</summary>
public sealed class RedPointManager
{
    /// <summary>
    /// All red point classes, found by reflection. Red points whose constructor has a city as parameter watch the city
    /// that the player has opened.
    /// </summary>
    static readonly Type[] classes =
    [
        .. typeof(BaseRedPoint)
            .Assembly.GetTypes()
            .Where(static type => type.IsAssignableTo(typeof(BaseRedPoint)) && !type.IsAbstract)
            .OrderBy(static type => type.Name, StringComparer.Ordinal),
    ];

    static readonly Type[] cityParameters = [typeof(VirtualCityObject)];

    /// <summary>
    /// The first of the numbers that are given to classes without a value in <see cref="RedPointType"/>.
    /// </summary>
    const int FirstUnnumbered = 1000;

    readonly Dictionary<RedPointType, BaseRedPoint> RedPoints = [];

    /// <summary>The offers that the player has looked at, by red point.</summary>
    public Dictionary<RedPointType, object> Seen { get; } = [];

    /// <summary>
    /// Returns the type for a name, which is either a value of <see cref="RedPointType"/> or a class.
    /// </summary>
    public static RedPointType TypeOf(string name)
    {
        if (Enum.TryParse<RedPointType>(name, out var type))
            return type;
        var index = Array.FindIndex(classes, type => type.Name == name);
        return index >= 0
            ? (RedPointType)(FirstUnnumbered + index)
            : throw new ArgumentException($"No red point is called {name}.");
    }

    /// <summary>Creates all red points except those for cities. Called when the player enters the game.</summary>
    public void Init()
    {
        Destroy();
        foreach (var type in classes)
            if (type.GetConstructor([]) is { } make)
                RegisterRedPoint((BaseRedPoint)make.Invoke([]));
    }

    /// <summary>
    /// Checks all red points again. Called after a reconnect, and when the server has switched features on or off.
    /// </summary>
    public void Reset()
    {
        foreach (var point in RedPoints.Values)
            point.QueueCheck();
    }

    /// <summary>Checks the red points that depend on the time again, after the server time has changed.</summary>
    public void Update()
    {
        foreach (var point in RedPoints.Values)
            point.Update();
    }

    public void Destroy()
    {
        foreach (var point in RedPoints.Values)
            point.Destroy();
        RedPoints.Clear();
        Seen.Clear();
    }

    /// <summary>Starts a red point, unless there is already one of this type.</summary>
    public void RegisterRedPoint(BaseRedPoint point)
    {
        if (!RedPoints.TryAdd(point.PointType, point))
            return;
        point.Init();
        point.QueueCheck();
    }

    /// <summary>Creates the red points for the city that is shown.</summary>
    public void RegisterInnerCityRedPoint(VirtualCityObject mCityObject)
    {
        // Remove the old ones first, because they may watch another city.
        UnRegisterInnerCityRedPoint();
        foreach (var type in classes)
            if (type.GetConstructor(cityParameters) is { } make)
                RegisterRedPoint((BaseRedPoint)make.Invoke([mCityObject]));
    }

    /// <summary>Ends the red points that watch the city that the player had opened.</summary>
    public void UnRegisterInnerCityRedPoint()
    {
        foreach (
            var point in RedPoints
                .Values.Where(static point => point.GetType().GetConstructor(cityParameters) is not null)
                .ToList()
        )
        {
            RedPoints.Remove(point.PointType);
            point.Destroy();
        }
    }

    /// <summary>Marks an offer as seen.</summary>
    public void MarkSeen(RedPointType type, object offer)
    {
        Seen[type] = offer;
        RedPoints.GetValueOrDefault(type)?.QueueCheck();
    }

    /// <summary>Returns whether a red point is on.</summary>
    public bool GetRedResult(RedPointType type) => RedPoints.TryGetValue(type, out var point) && point.Value;

    /// <summary>Returns the number of a red point, or 0 if it has none.</summary>
    public int GetRedNum(RedPointType type) => RedPoints.GetValueOrDefault(type)?.RedNum ?? 0;
}
