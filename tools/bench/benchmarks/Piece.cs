namespace Bench;

/// <summary>A rectangle of the picture with its part of a texture, in pixels from the lower left.</summary>
struct Piece
{
    public float X;
    public float Y;
    public float Width;
    public float Height;
    public float U;
    public float V;
    public float UWidth;
    public float VHeight;
}
