/*
 * Reserves sorting orders in the four counted bands, for which Next never returns null, so reading
 * Value can't throw.
 */
namespace Ordovan.Core.UI;

// Members that nothing calls yet.
public sealed partial class GuiSystem
{
    public int DeepLow(int deep) => bands.Next(Depth.Deep_Low, deep)!.Value;

    public int DeepMiddle(int deep) => bands.Next(Depth.Deep_Middle, deep)!.Value;

    public int DeepHigh(int deep) => bands.Next(Depth.Deep_High, deep)!.Value;

    public int DeepHigher(int deep) => bands.Next(Depth.Deep_Higher, deep)!.Value;
}
