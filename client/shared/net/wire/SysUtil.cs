namespace ClientNet;

/// <summary>Not in use. Hashes as texts for log lines, and parsers for texts that may not contain a number.</summary>
public static partial class SysUtil { }
