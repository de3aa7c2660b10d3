namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class ChatPanel
{
    public static string GetHeadIconByHeadID(int headID) =>
        Tables.Get<RoleHeadInfoSerializer>()?.GetHeadIcon(headID) ?? "";
}
