namespace Ordovan.Core.Helpers;

/// <summary>
/// Broadcasts that were shown a short time ago. Only kinds that the server repeats very often are stored here, and the
/// same text isn't shown again during that time.
/// </summary>
public sealed class RepeatStatement : BaseHelper, IUpdate
{
    readonly Dictionary<string, float> expiryTimes = [];

    public bool Contains(string content) => expiryTimes.ContainsKey(content);

    /// <summary>Remembers a text for some time.</summary>
    /// <param name="duration">The time in seconds.</param>
    /// <returns>Always true.</returns>
    public bool InsertStatement(string content, float duration)
    {
        expiryTimes[content] = GameTime.Time + duration;
        return true;
    }

    public void Update()
    {
        var now = GameTime.Time;
        // Removing entries while iterating is safe for a dictionary.
        foreach (var (content, end) in expiryTimes)
            if (end < now)
                expiryTimes.Remove(content);
    }
}
