namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's requests to join alliances, which an officer of the alliance accepts or declines. Alliances are given
/// by name.
/// </summary>
public static class JoinRequests
{
    /// <summary>
    /// Returns whether the alliance has room for the player, and the player has the level that it requires.
    /// </summary>
    public static bool CanJoin(int members, int maxMembers, int neededLevel) =>
        members < maxMembers && API.Role.Level >= neededLevel;

    /// <summary>
    /// Asks to join an alliance. If it belongs to another old nation than the player or to none, they may have to
    /// confirm it first. The request is also sent if <see cref="CanJoin"/> is false, because the server checks the same
    /// conditions, and its refusal tells the player which one isn't met.
    /// </summary>
    /// <param name="oldNation">The old nation of the alliance's leader, as a number of <see cref="LandType"/>; 0 for
    /// none.</param>
    public static void Send(string alliance, int oldNation)
    {
        if (GetWarning(oldNation) is { } warning)
            API.CommonUI.ShowMsgBox(
                warning,
                MessageBoxType.OK_CANCEL,
                _ => SendNow(),
                titleContent: "UIAlliance_Apply"
            );
        else
            SendNow();

        void SendNow() => Helper.Net.Send(AllianceOrders.CS_GUILD_APPLY_JOIN, new WideText(alliance));
    }

    public static void Withdraw(string alliance) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, new WideText(alliance));

    /// <summary>
    /// Returns a warning for players who are about to join an alliance of another old nation or of wild land, or null.
    /// </summary>
    static string? GetWarning(int oldNation)
    {
        const int wildLand = (int)LandType.OldNation_Wild;
        var role = API.Role;
        if (oldNation == 0 || oldNation == role.AncientID)
            return null;
        var hasOldNations = API.GameFunc.GetUpdateModuleGameFuncSate(
            SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT
        );
        // On servers without old nations, only players who live in wild land themselves are warned.
        if (oldNation == wildLand && (hasOldNations || role.MainCityAncient == wildLand))
            return API.Text.GetUIString("UIJoinLeague27"); // "This alliance belongs to no country. Join it?"
        return hasOldNations
            // "{0}: neighbours help each other best, and people from other countries live far away."
            ? API.Text.GetUIString("UIJoinLeague28", API.Text.GetUIString("AncientCountry_" + oldNation))
            : null;
    }
}
