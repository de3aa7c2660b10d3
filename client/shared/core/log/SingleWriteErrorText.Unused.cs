using System.Text;

namespace Ordovan.Launch.Helpers;

// Members that nothing calls yet.
public sealed partial class SingleWriteErrorText
{
    /// <summary>
    /// Writes parts of a text to the file. The parts are separated by "|". Only those that contain a space, &amp;, $ or
    /// # are written.
    /// </summary>
    public void WriteErrorText(string text)
    {
        foreach (var piece in text.Split('|'))
            if (piece.AsSpan().ContainsAny(" &$#"))
                Write(piece);
    }
}
