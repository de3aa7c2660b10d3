namespace Ordovan.Launch.Utils;

// The notices that players read before the login.
public static partial class Config
{
    // The types of notices. Players see no difference between them, except that announcements come first. This server
    // sends none of those.
    public const int Type_Activity = 0;
    public const int Type_Announcement = 1;

    /// <summary>A notice: an announcement, or news about an activity.</summary>
    public sealed class ActivityInfo
    {
        /// <summary><see cref="Type_Activity"/> or <see cref="Type_Announcement"/>.</summary>
        public int Type { get; set; }

        /// <summary>The number of the notice among those of its type.</summary>
        public int Index { get; set; }
        public string Name { get; set; } = "";
        public string Icon { get; set; } = "";
        public bool IsNew { get; set; }
        public string Text { get; set; } = "";
        public bool IsRead { get; set; }

        /// <summary>Whether the window shows this notice at the moment.</summary>
        public bool Select { get; set; }
    }

    /// <summary>The announcements by index, in the order of the file.</summary>
    public static DictionaryEx<int, ActivityInfo> AnnouncementDic { get; } = [];

    public static DictionaryEx<int, ActivityInfo> ActivityDic { get; } = [];

    public static bool HasNotices => AnnouncementDic.Count + ActivityDic.Count > 0;

    /// <summary>
    /// Replaces all notices. Those that the player has already read count as unread again.
    /// </summary>
    public static void SetServerNotice(string text)
    {
        mstrServerNotice = text;
        AnnouncementDic.Clear();
        ActivityDic.Clear();
        try
        {
            var root = Parse(text);
            if (root.GetNodeList("Object") is null)
                LogHelper.LogWarning("Config::SetServerNotice has no entries");
            foreach (var part in Nodes(root, "Object"))
            {
                Add(part, "Announcement", Type_Announcement, AnnouncementDic);
                Add(part, "Activity", Type_Activity, ActivityDic);
            }
        }
        catch (Exception fault)
        {
            LogHelper.LogError("Config::SetServerNotice --> ", fault);
        }

        static void Add(XMLNode part, string name, int type, DictionaryEx<int, ActivityInfo> entries)
        {
            foreach (var node in Nodes(part, name).SelectMany(group => Nodes(group, "Property")))
            {
                var index = Tolerant.Int(Attribute(node, "Index"));
                if (entries.ContainsKey(index))
                    continue;
                entries.Add(
                    index,
                    new()
                    {
                        Type = type,
                        Index = index,
                        Name = Attribute(node, "Name"),
                        Icon = Attribute(node, "Icon"),
                        IsNew = Tolerant.Bool(Attribute(node, "New")),
                        Text = Attribute(node, "Text"),
                    }
                );
            }
        }
    }

    public static void SetActivityRead(int type, int index)
    {
        var entries = type switch
        {
            Type_Announcement => AnnouncementDic,
            Type_Activity => ActivityDic,
            _ => null,
        };
        if (entries is not null && entries.TryGetValue(index, out var entry))
            entry.IsRead = true;
    }

    static void ResetNotice()
    {
        AnnouncementDic.Clear();
        ActivityDic.Clear();
    }
}
