namespace ClientNet;

/// <summary>
/// The client's copy of a server object, with its properties and records. The scene, the objects in it, the views and
/// their items are all such objects.
/// </summary>
public partial class GameObj : PropertyHolder
{
    readonly Dictionary<string, GameRecord> mRecordSet = [];

    /// <summary>The id of the object. The scene, the views and their items have none.</summary>
    public UniqueID objId { get; set; }

    public GameRecord? GetRecord(string name) => mRecordSet.GetValueOrDefault(name);

    /// <summary>Adds a record. It replaces an existing record with the same name.</summary>
    public void AddRecord2Set(GameRecord record) => mRecordSet[record.recName] = record;

    /// <summary>
    /// Clears the records when the object is removed, because other code may still hold references to them.
    /// </summary>
    public void onRemoveObject()
    {
        foreach (var record in mRecordSet.Values)
            record.ClearRow();
    }
}
