namespace Ordovan.GameLogic.UI;

/// <summary>A chat channel that the player can read.</summary>
/// <param name="strAreaName">The name of the player's region or old nation, if each has its own channel of this kind.
/// Otherwise empty.</param>
public sealed record ChatTypeCellData(string strTypeName, string strAreaName, ChatTypeData chatTypeData)
{
    /// <summary>The player's properties on which <see cref="ListChannels"/> depends.</summary>
    public static readonly string[] DecisiveProperties =
    [
        RolePropertyManager.GUILDNAME,
        RolePropertyManager.GUILDSTATE,
        RolePropertyManager.GROUPNAME,
        RolePropertyManager.BORNREGION,
        RolePropertyManager.NEWWORLDCHAT,
        RolePropertyManager.ANCIENTFLAGNEW,
    ];

    /// <summary>
    /// Returns all channels that the player can read now. The server's ChatFeature lets them enter the same ones, in
    /// RoomsOf.
    /// </summary>
    public static List<ChatTypeCellData> ListChannels()
    {
        var role = API.Role;
        var text = API.Text;
        var channels = new List<ChatTypeCellData>
        {
            new(text.GetUIString("UIChatWorld"), "", ChatTypeData.CHATROOMTYPE_WORLD),
        };
        if (role.NewWorldChat)
            channels.Add(new(text.GetUIString("UIChatNewWorld"), "", ChatTypeData.CHATROOMTYPE_NEWWORLD));
        if (role.AncientFlagNew)
            channels.Add(
                new(
                    text.GetUIString("UI_Camp"),
                    text.GetUIString("AncientCountry_" + role.AncientID),
                    ChatTypeData.CHATROOMTYPE_ANCIENT
                )
            );
        channels.Add(
            new(text.GetUIString("UIChatArea"), text.GetRegionName(role.BornRegion), ChatTypeData.CHATROOMTYPE_REGION)
        );
        if (role.GuildName.Length > 0)
            channels.Add(new(AllianceTexts.GetRankName(role.GuildState), "", ChatTypeData.CHATROOMTYPE_GUILD));
        channels.Add(new(text.GetUIString("UIChatSys"), "", ChatTypeData.CHATROOMTYPE_SYSTEM));
        if (AllianceService.GetOwnGroup() is var (group, channel))
            channels.Add(new(group, "", channel));
        return channels;
    }

    /// <summary>Returns a channel's name, or an empty text if the player isn't in it.</summary>
    public static string GetName(int channel) =>
        ListChannels().Find(entry => (int)entry.chatTypeData == channel)?.strTypeName ?? "";
}
