namespace Ordovan.GameLogic.Scene.World;

// The export of the regions as compact binary data for other programs: numbers only, in fields of fixed width.
public sealed partial class RegionClass
{
    public byte[] GetBytes()
    {
        using var file = new MemoryStream();
        using var to = new BinaryWriter(file);
        to.Write("Version");
        to.Write(Version);
        to.Write(regions.Count);
        foreach (var region in regions)
        {
            WriteHead(region.level, region.type, region.parent, region.id, region.center);
            WriteList(region.points);
            to.Write(region.subRegions.Count);
            foreach (var province in region.subRegions)
            {
                WriteHead(province.level, province.type, province.parent, province.id, province.center);
                WriteList(province.neighbors);
                WriteList(province.points);
            }
        }
        return file.ToArray();

        void WriteHead(int level, int type, int parent, int id, ushort center)
        {
            to.Write((byte)level);
            to.Write((byte)type);
            to.Write((ushort)parent);
            to.Write((ushort)id);
            to.Write(center);
        }

        void WriteList(List<int> numbers)
        {
            to.Write(numbers.Count);
            foreach (var number in numbers)
                to.Write((ushort)number);
        }
    }
}
