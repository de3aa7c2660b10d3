namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class WriteMailPanel
{
    /// <summary>The window from which this one was opened.</summary>
    public enum FromType
    {
        SharePos = 0,
        Role = 1,
        MailPanel = 2,
    }
}
