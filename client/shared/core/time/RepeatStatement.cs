namespace Ordovan.Core.Helpers;

/// <summary>Texts that are remembered for a while, so that the same broadcast isn't shown twice in a row.</summary>
public sealed class RepeatStatement : BaseHelper, IUpdate
{
    readonly Dictionary<string, float> expiryTimes = [];

    public bool Contains(string content) => expiryTimes.ContainsKey(content);

    /// <param name="duration">Seconds.</param>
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
