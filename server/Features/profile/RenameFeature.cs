/*
 * Changes a player's name and then the copies of it kept elsewhere. The former name, saved in
 * OldName, also marks the one change as used, and ProfileFeature still finds the player by it.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The change of a player's name, which is possible once.</summary>
sealed class RenameFeature : IFeature
{
    public void Register(Router router) =>
        router.On<string>(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, (session, name) =>
            Rename(session, name.Trim())
        );

    public static bool MayRename(Player player) => player.Role.OldName.Length == 0;

    void Rename(Session session, string name)
    {
        var player = session.Me;
        if (!MayRename(player))
            session.Refuse("UI_Rename_Once");
        else if (!RoleFeature.IsValidName(name))
            session.Refuse("UI_Rename_NotAllowed");
        else if (name == player.Name || session.World.IsTaken(name, player))
            session.Refuse("UI_Rename_Taken");
        else
        {
            // Must come before the new name is set, or the former one would be lost. The
            // comparison with the city's name below needs it too.
            player.Role.OldName = player.Name;
            player.Role.Name = name;
            Acquaintances.UpdateEverywhere(player);
            Mails.UpdateSender(player);
            Guests.UpdateName(player);
            // If the main city was named after the player, its name changes, too.
            if (Cities.MainOf(player) is { } home && home.Name == player.Role.OldName)
            {
                home.Name = name;
                // Runs after the city has its new name.
                Armies.UpdateSlots(player, player.City(home.CityUid)!);
            }
        }
    }
}
