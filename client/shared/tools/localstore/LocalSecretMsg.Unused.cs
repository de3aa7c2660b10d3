/*
 * Stores two binary files about provinces: one with a version for each province, one with a list
 * of byte blocks for each. Neither starts with a total count, so the read callback handles one
 * province per call until the data ends. Each loader must read the same fields, in the same order
 * and types, as its saver writes.
 */
namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class LocalSecretMsg
{
    public void SaveRegionVersionFile(List<RegionVersionData> regionVersionDatas) =>
        LocalFile.Write(OldVersionFile, writer =>
        {
            foreach (var version in regionVersionDatas)
            {
                writer.Write(version.nProvinceId);
                writer.Write(version.uID);
            }
        });

    public Dictionary<int, long>? LoadRegionVersionFile()
    {
        var versions = new Dictionary<int, long>();
        return LocalFile.Read(OldVersionFile, reader =>
        {
            var province = reader.ReadInt32();
            // The first version of a repeated province wins. The number is read even then, so the
            // next record starts at the right place.
            versions.TryAdd(province, reader.ReadInt64());
        }) ? versions : null;
    }

    public void SaveRegionFile(Dictionary<int, List<LocalRegion>> list) =>
        LocalFile.Write(LocalPathDefine.mLocalRegionDataPath, writer =>
        {
            foreach (var (province, blocks) in list)
            {
                writer.Write(province);
                writer.Write(blocks.Count);
                foreach (var block in blocks)
                {
                    writer.Write(block.count);
                    writer.Write(block.bytes.Length);
                    writer.Write(block.bytes);
                }
            }
        });

    public Dictionary<int, List<LocalRegion>>? LoadRegionDataFile()
    {
        var provinces = new Dictionary<int, List<LocalRegion>>();
        return LocalFile.Read(LocalPathDefine.mLocalRegionDataPath, reader =>
        {
            var province = reader.ReadInt32();
            var count = reader.ReadInt32();
            var blocks = new List<LocalRegion>();
            for (var i = 0; i < count; i++)
            {
                var areas = reader.ReadInt32();
                var length = reader.ReadInt32();
                // ReadBytes returns a shorter array at the end of the stream instead of throwing.
                // With length 50 and 20 bytes left, this check rejects the block.
                if (length > reader.BaseStream.Length - reader.BaseStream.Position)
                    throw new EndOfStreamException();
                blocks.Add(new() { count = areas, bytes = reader.ReadBytes(length) });
            }
            // A repeated province replaces the earlier blocks.
            provinces[province] = blocks;
        }) ? provinces : null;
    }

    static string OldVersionFile => LocalPathDefine.mLocalRegionVersionPath + LocalPathDefine.Player;
}
