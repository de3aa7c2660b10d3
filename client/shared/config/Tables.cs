namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The configuration tables. Their rows are in the files below content/tables. If a table has several versions, the one
/// for the player's world is returned.
/// </summary>
public static class Tables
{
    /// <summary>Returns a table, or null if it can't be read.</summary>
    public static T? Get<T>()
        where T : Serializer, ITableFile => API.Serial.GetSerializer<T>();

    /// <inheritdoc cref="Get{T}()"/>
    /// <param name="filePath">The folder in which to look for the versions for new worlds, or empty for the usual
    /// folder.</param>
    public static T? Get<T>(string filePath = "")
        where T : XmlSerializer, ITableFile, new() => API.Serial.GetXmlSerializer<T>(filePath);
}
