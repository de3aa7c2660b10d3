/*
 * Finds a card style by its other columns, handing the key to a static lambda so that nothing is
 * captured.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DTipsStyleConfSer
{
    public DTipsStyleConfInfo? GetByDes(string des) => mArrays.First(des, static (row, key) => row.Des == key);

    /// <summary>
    /// ShowDesc is a flag that several kinds of building can share, so the key needn't identify one
    /// row.
    /// </summary>
    public DTipsStyleConfInfo? GetByShowDesc(int showdesc) =>
        mArrays.First(showdesc, static (row, key) => row.ShowDesc == key);

    public DTipsStyleConfInfo? GetByShowDefend(int showdefend) =>
        mArrays.First(showdefend, static (row, key) => row.ShowDefend == key);

    public DTipsStyleConfInfo? GetByShowTileBuff(int showtilebuff) =>
        mArrays.First(showtilebuff, static (row, key) => row.ShowTileBuff == key);
}
