namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DAnimationKeyTriggerSer
{
    public DAnimationKeyTriggerInfo? GetByID(string id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DAnimationKeyTriggerInfo? GetByPath(string path) =>
        mArrays.First(path, static (row, key) => row.Path == key);

    public DAnimationKeyTriggerInfo? GetByScale(float scale) =>
        mArrays.First(scale, static (row, key) => row.Scale == key);
}
