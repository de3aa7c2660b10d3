/*
 * GetBytes writes nested records in one pass: each region's head and areas, then the number of its
 * provinces and their records. Counts come before the items they count, so a reader can go
 * straight through without separators.
 */
namespace Ordovan.GameLogic.Scene.World;

// The export of the regions as compact binary data for other programs: numbers only, in fields of fixed width.
public sealed partial class RegionClass
{
    public byte[] GetBytes()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // BinaryWriter puts the length before the text, so this takes 8 bytes: a 7, then the
        // letters.
        writer.Write("Version");
        writer.Write(Version);
        writer.Write(regions.Count);
        foreach (var region in regions)
        {
            WriteHead(region.level, region.type, region.parent, region.id, region.center);
            WriteList(region.points);
            writer.Write(region.subRegions.Count);
            foreach (var province in region.subRegions)
            {
                WriteHead(province.level, province.type, province.parent, province.id, province.center);
                WriteList(province.neighbors);
                WriteList(province.points);
            }
        }
        return file.ToArray();

        // A head takes 8 bytes: two single bytes, then three numbers of 2 bytes.
        void WriteHead(int level, int type, int parent, int id, ushort center)
        {
            writer.Write((byte)level);
            writer.Write((byte)type);
            writer.Write((ushort)parent);
            writer.Write((ushort)id);
            writer.Write(center);
        }

        // A list of three numbers takes 4 + 3 * 2 = 10 bytes; an empty one is just its count.
        void WriteList(List<int> numbers)
        {
            writer.Write(numbers.Count);
            foreach (var number in numbers)
                writer.Write((ushort)number);
        }
    }
}
