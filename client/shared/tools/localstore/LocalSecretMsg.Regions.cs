using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.UI;

// The part that saves data about the world map, so that the client only requests what has changed since.
public sealed partial class LocalSecretMsg
{
    const string NewRegionFile = "RRR";

    static string StyleFile => LocalPathDefine.mNewLocalRegionVersionPath + "Style_" + API.Role.ServerID;

    // ---------- styles of other players' cities (shared by all players of a server)

    public void NewSavePlayerStyleFile(Dictionary<string, int>? playerStyleDic)
    {
        if (playerStyleDic is null)
            return;
        LocalFile.Write(StyleFile, writer =>
        {
            foreach (var (player, style) in playerStyleDic)
            {
                writer.Write(player);
                writer.Write(style);
            }
        });
    }

    /// <summary>Loads the styles of other players' cities, by player.</summary>
    public Dictionary<string, int> NewLoadPlayerCityStyleFile()
    {
        var styles = new Dictionary<string, int>();
        LocalFile.Read(StyleFile, reader =>
        {
            var player = reader.ReadString();
            styles[player] = reader.ReadInt32();
        });
        return styles;
    }

    // ---------- owners of areas by province, with the version that the server has given to each province

    public void NewSaveRegionFile(
        Dictionary<int, List<RegionState>>? list,
        List<RegionVersionData>? regionVersionDatas
    ) => PrivateNewSaveRegionFile(list, regionVersionDatas);

    /// <summary>
    /// Saves the owners of areas. Provinces without a version are skipped. If a province has several versions, the
    /// first one is used.
    /// </summary>
    public void PrivateNewSaveRegionFile(
        Dictionary<int, List<RegionState>>? list,
        List<RegionVersionData>? regionVersionDatas
    )
    {
        if (list is null || regionVersionDatas is null)
            return;
        LocalFile.Write(LocalPathDefine.mNewLocalRegionDataPath + NewRegionFile, writer =>
        {
            foreach (var version in regionVersionDatas.DistinctBy(static row => row.nProvinceId))
            {
                var areas = list.GetValueOrDefault(version.nProvinceId) ?? [];
                writer.Write(version.nProvinceId);
                writer.Write(version.uID);
                writer.Write(areas.Count);
                foreach (var area in areas)
                {
                    writer.Write(area.AreaID);
                    writer.Write(area.PlayerUID);
                    writer.Write(area.GuildName);
                }
            }
        });
    }

    /// <summary>Loads the owners of areas. Returns null if none are saved or the file is damaged.</summary>
    public Dictionary<int, List<RegionState>>? NewLoadRegionDataFile(ref Dictionary<int, long>? versionDic)
    {
        var path = LocalPathDefine.mNewLocalRegionDataPath + NewRegionFile;
        if (!File.Exists(path))
            return null;
        var versions = versionDic ??= [];
        versions.Clear();
        var provinces = new Dictionary<int, List<RegionState>>();
        return LocalFile.Read(path, reader =>
        {
            var province = reader.ReadInt32();
            var version = reader.ReadInt64();
            var count = reader.ReadInt32();
            var areas = new List<RegionState>();
            for (var i = 0; i < count; i++)
                areas.Add(
                    new()
                    {
                        AreaID = reader.ReadInt32(),
                        PlayerUID = reader.ReadString(),
                        GuildName = reader.ReadString(),
                    }
                );
            // Set the version only after all areas have been read, so that an incomplete province is requested again.
            versions.TryAdd(province, version);
            provinces[province] = areas;
        }) ? provinces : null;
    }
}
