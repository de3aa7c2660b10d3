/*
 * Takes requests to show a picture and notes them in Shell.
 */
namespace Ordovan.GameLogic.Tools;

public sealed partial class UIUtilTools
{
    public void SetRawImage(CRawImage? widget, string prefix, string fileName, string fallback) => Shell.Note("Picture loading");
}
