namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// The component that shows its red point while one of the given kinds is on, with a number if it has a text "num".
/// Kinds that aren't in <see cref="RedPointType"/> are named by their class. Example: <c>+RedSetter
/// types=RED_TYPE_MAIL,RED_TYPE_PUB redList=RNT_STYLE</c>.
/// </summary>
public sealed class RedSetter : Component
{
    readonly Subscriptions subscriptions = new();
    RedPointType[] watchedTypes = [];
    RedNoteType[] watchedMarks = [];
    CText? numberText;

    /// <summary>The types of red points to watch. The object is shown while at least one of them is on.</summary>
    [Saved]
    public string types
    {
        get => string.Join(',', watchedTypes);
        set => watchedTypes = Read(value, RedPointManager.TypeOf);
    }

    /// <summary>
    /// The server's marks to watch, such as RNT_STYLE. The object is shown while at least one of them is set.
    /// </summary>
    [Saved]
    public string redList
    {
        get => string.Join(',', watchedMarks);
        set => watchedMarks = Read(value, Enum.Parse<RedNoteType>);
    }

    /// <summary>The object to show. If it isn't set, the child with the name "RedPoint" is used.</summary>
    [Saved]
    public SceneObject? redPointGo { get; set; }

    /// <summary>The castle level from which on the red point is shown, so that new players aren't distracted.</summary>
    [Saved]
    public int fromCastle { get; set; }

    /// <summary>The highest number that is shown.</summary>
    [Saved]
    public int most { get; set; } = 99;

    /// <summary>Whether a click on the button marks everything in <see cref="redList"/> as seen.</summary>
    [Saved]
    public bool removeRed { get; set; }

    static T[] Read<T>(string names, Func<string, T> read) =>
        [.. names.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(read)];

    protected override void WhenCreated()
    {
        redPointGo ??= Transform.Find("RedPoint")?.Owner;
        numberText = redPointGo?.Transform.Find("num")?.Owner.Get<CText>();
        if (removeRed)
            Owner.Get<CButton>()?.Clicked.Add(() => Array.ForEach(watchedMarks, RedPointDataService.MarkSeen));
    }

    protected override void WhenEnabled()
    {
        if (API.RedPoint is null)
            return;
        subscriptions.Listen<RedPointType>(EventDefine.OnRedPointChange, OnRedPointChange);
        if (numberText is not null)
            subscriptions.Listen<RedPointType>(EventDefine.RedPointNumChange, OnRedPointChange);
        if (watchedMarks.Length > 0 && API.DataService.Running<RedPointDataService>() is { } service)
            subscriptions.ListenTo(service, RedPointDataService.RedDispatcherE, _ => UpdateRedPointState());
        if (fromCastle > 0)
            subscriptions.Follow(RolePropertyManager.MAINCITYLEVEL, UpdateRedPointState);
        UpdateRedPointState();
    }

    protected override void WhenDisabled() => subscriptions.End();

    void OnRedPointChange(RedPointType redPoint)
    {
        if (Array.IndexOf(watchedTypes, redPoint) >= 0)
            UpdateRedPointState();
    }

    void UpdateRedPointState()
    {
        redPointGo?.SetActive(
            API.Role.MainCityLevel >= fromCastle
                && (
                    Array.Exists(watchedTypes, API.RedPoint.GetRedResult)
                    || Array.Exists(watchedMarks, RedPointDataService.IsNew)
                )
        );
        if (numberText is not null)
            numberText.text = Math.Min(watchedTypes.Sum(API.RedPoint.GetRedNum), most).ToString();
    }
}
