/*
 * Holds share texts and links as MemoryPack rows and finds them by id through byID, which is
 * passed by reference so that it can be kept between calls.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The texts and links that players could share.</summary>
public sealed class FaceBookShareSerializer : Serializer<FaceBookShareInfo>, ITableFile
{
    public static string FileName => "FaceBookShare";

    // ---------- not in use

    Dictionary<int, FaceBookShareInfo>? byID;

    public FaceBookShareInfo? GetFaceBookShareInfoByID(int id) => mArrays.FindLast(ref byID, id, static row => row.ID);
}

[MemoryPackable]
public sealed partial class FaceBookShareInfo
{
    /// <summary>
    /// MemoryPack stores members by declaration order, not by name, so reordering these properties
    /// breaks the reading of data already packed.
    /// </summary>
    public int ID { get; set; }
    public string Title { get; set; } = "";
    public string Content { get; set; } = "";
    public string AndroidContentUrl { get; set; } = "";
    public string IOSContentUrl { get; set; } = "";
    public string Desc { get; set; } = "";
    public string ContentUrl { get; set; } = "";
}
