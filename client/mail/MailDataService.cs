namespace Ordovan.GameLogic.Service;

public sealed class MailDataService : ShellService
{
    /// <summary>Mails that wait to be read, or whose gifts wait.</summary>
    public int GetUnReadMailCount() => 0;
}
