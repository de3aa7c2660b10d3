namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until letters can be read.</summary>
public sealed class MailDataService : ShellService
{
    /// <summary>Mails that wait to be read, or whose gifts wait.</summary>
    public int GetUnReadMailCount() => 0;
}
