namespace Outside.Update;

/// <summary>
/// The reason why a patch failed, with the number that the client reports and a sentence for the log.
/// </summary>
sealed class PatchException(uint code, string message) : Exception(message)
{
    public const uint Network = 301;
    public const uint Damaged = 302;
    public const uint Disk = 303;
    public uint Code => code;
}
