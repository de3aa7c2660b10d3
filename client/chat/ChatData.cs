namespace Ordovan.GameLogic.Chat;

/// <summary>One line of a chat, with what is known of its sender.</summary>
public sealed class ChatData
{
    /// <summary>Map positions as players write them.</summary>
    public const string Englishpattern = @"\d+,\d+", Chinapattern = @"\d+，\d+";

    /// <param name="senderdecs">The sender's fields joined by commas, in the order of the properties below.</param>
    public ChatData(string name, string context, long time, bool self, string senderdecs)
    {
        Name = name;
        Context = context;
        Timer = time;
        Self = self;
        ResolveSenderDesc(senderdecs);
    }

    public string Name { get; set; }
    public string Context { get; set; }
    /// <summary>Seconds since 1970.</summary>
    public long Timer { get; set; }
    public bool Self { get; set; }

    public string UID { get; set; } = "";
    public int Level { get; set; }
    public int MainCityLevel { get; set; }
    public int MainCityPosX { get; set; }
    public int MainCityPosY { get; set; }
    public string GuildName { get; set; } = "";
    public string GuildShort { get; set; } = "";
    /// <summary>As the server sends it.</summary>
    public string GuildPosition { get; set; } = "";
    public int HeadIcon { get; set; }
    public int NobilityRank { get; set; }
    public string Nobility => API.Text.GetUIString("NobilityName_" + NobilityRank);
    public int GuildState { get; set; }
    public string ServerID { get; set; } = "";
    public int HeadFrame { get; set; }

    public void ResolveSenderDesc(string? senderDesc)
    {
        if (string.IsNullOrEmpty(senderDesc)) return;
        var fields = senderDesc.Split(',');
        UID = Field(0);
        Level = Tolerant.Int(Field(1));
        MainCityLevel = Tolerant.Int(Field(2));
        MainCityPosX = Tolerant.Int(Field(3));
        MainCityPosY = Tolerant.Int(Field(4));
        (GuildName, GuildShort, GuildPosition) = (Field(5), Field(6), Field(7));
        (HeadIcon, NobilityRank, GuildState) = (Tolerant.Int(Field(8)), Tolerant.Int(Field(9)), Tolerant.Int(Field(10)));
        (ServerID, HeadFrame) = (Field(11), Tolerant.Int(Field(12)));

        string Field(int at) => at < fields.Length ? fields[at] : "";
    }
}

/// <summary>A private conversation, the oldest line first.</summary>
public sealed class FriendChatData
{
    /// <summary>Its place in the list that is shown.</summary>
    public int index;
    /// <summary>Has lines that were not read yet.</summary>
    public bool bFlag;
    public string PlayerUID = "", Name = "";
    public List<ChatData> mChatRecordList = [];
}
