namespace Ordovan.GameLogic.Tools;

public static class MathTools
{
    /// <summary>Two halves of one number; tiles are packed so, x first.</summary>
    public static uint SpellInt(ushort a, ushort b) => (uint)a << 16 | b;
}
