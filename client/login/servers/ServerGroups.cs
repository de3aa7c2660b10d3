namespace Ordovan.GameLogic.UI;

/// <summary>
/// The servers by kind. Each kind has a list of words, and contains the servers whose name has one of them. A server
/// can belong to several kinds, or to none.
/// </summary>
public sealed class ServerGroups
{
    const char Separator = ';';

    /// <summary>The channel of the groups of servers that are shown in all languages.</summary>
    const int AllLanguages = 0;

    /// <summary>The groups by their title, in the order of their first server.</summary>
    readonly DictionaryEx<string, List<ServerInfo>> mServerDatas = [];

    public ServerGroups(IEnumerable<ServerInfo> servers)
    {
        if (GetKinds() is not { } kinds)
            return;
        var otherServers = new List<ServerInfo>();
        foreach (var server in servers)
        {
            var hasGroup = false;
            foreach (var kind in kinds)
            {
                if (!Matches(kind, server))
                    continue;
                GetOrAddGroup(API.Text.GetUIString(kind.Name)).Add(server);
                hasGroup = true;
            }
            if (!hasGroup)
                otherServers.Add(server);
        }
        mServerDatas[API.Text.GetUIString(mServerDatas.Count == 0 ? "uilogin_All" : "uilogin_Other")] = otherServers;
    }

    public IEnumerable<string> Titles => mServerDatas.Keys;
    public IEnumerable<List<ServerInfo>> All => mServerDatas.Values;
    public IReadOnlyList<ServerInfo> this[string title] => mServerDatas.TryGetValue(title, out var group) ? group : [];

    static List<DServerKindInfo>? GetKinds()
    {
        var table = Tables.Get<DServerKindSer>();
        return Language.LanguageVersion is LanguageType.China or LanguageType.ChinaZh_Hant
            ? table?.GetList()
            : table?.GetListByChannel(AllLanguages);
    }

    static bool Matches(DServerKindInfo kind, ServerInfo server)
    {
        if (kind.Tag.Length == 0 || server.Name.Length == 0 || LaunchInfo.bSteam && kind.Name == "uilogin_honour")
            return false;
        foreach (var part in kind.Tag.Split(Separator))
            if (server.Name.Contains(part, StringComparison.Ordinal))
                return true;
        return false;
    }

    List<ServerInfo> GetOrAddGroup(string title)
    {
        if (!mServerDatas.TryGetValue(title, out var group))
            mServerDatas.Add(title, group = []);
        return group;
    }
}
