/*
 * Finds a single server group by the exact value of one column.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DServerKindSer
{
    public DServerKindInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DServerKindInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    /// <summary>
    /// Compares the whole text with its semicolons, so "a" doesn't match a group tagged "a;b".
    /// </summary>
    public DServerKindInfo? GetByTag(string tag) => mArrays.First(tag, static (row, key) => row.Tag == key);

    public DServerKindInfo? GetByChannel(int channel) =>
        mArrays.First(channel, static (row, key) => row.Channel == key);
}
