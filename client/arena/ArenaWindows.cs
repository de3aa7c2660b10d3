namespace Ordovan.GameLogic.UI;

/// <summary>Opens the windows around the arena: the shop, the rules and the list of grades.</summary>
static class ArenaWindows
{
    const int ShopDialogue = 20001;

    /// <summary>
    /// Opens the dialogue with the merchant who sells goods for arena points. It leads to <see cref="ShopArenaPanel"/>.
    /// </summary>
    public static void OpenShop() =>
        API.UIService.Open<CDialogPanelService>(new CDialogDataFromOuter(ShopDialogue, "UI_ShopAthletics_Title"));

    public static void ShowRules() =>
        API.UIService.Open<CommonTpsPanelService>(
            // "Only armies at full strength may enter. The…" / "Arena…"
            new MessageRequest(API.Text.GetUIString("BattleArenaPanel017"), Title: "BattleArenaPanel016")
        );

    public static void OpenGrades() =>
        API.UIService.Open<BattleArenaStagePanelService>(
            new BattleArenaStagePanelService.Arguments(API.Role.ArenaGrade)
        );
}
