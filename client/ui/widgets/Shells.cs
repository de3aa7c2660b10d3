/*
 * Thin widget classes for the UI, with a lowercase alias for a label's text.
 */
namespace Ordovan.GameLogic.UI;

public class CImage : Picture;
public class CRawImage : RawPicture;

public class CText : Label
{
    public string text { get => Text; set => Text = value; }
}
