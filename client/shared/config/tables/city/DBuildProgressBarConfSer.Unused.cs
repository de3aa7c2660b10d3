namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DBuildProgressBarConfSer
{
    public DBuildProgressBarConfInfo? GetByPos(Vector3 pos) =>
        mArrays.First(pos, static (row, place) => Space.AreEqual(row.Pos, place));

    public DBuildProgressBarConfInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DBuildProgressBarConfInfo? GetByName(string name) =>
        mArrays.First(name, static (row, key) => row.Name == key);

    public DBuildProgressBarConfInfo? GetByDes(string des) => mArrays.First(des, static (row, key) => row.Des == key);

    public DBuildProgressBarConfInfo? GetByIcon(string icon) =>
        mArrays.First(icon, static (row, key) => row.Icon == key);
}
