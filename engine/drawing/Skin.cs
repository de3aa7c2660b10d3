using System.Numerics;

namespace Engine;

/// <summary>A mesh that is moved by bones. Each point follows one bone, or two where they meet.</summary>
public sealed class Skin : EngineObject
{
    /// <param name="Normal">The direction that points away from the body, for shading.</param>
    /// <param name="FirstBoneWeight">How strongly the point follows the first bone, from 0 to 1.</param>
    public readonly record struct Point(
        Vector3 Position,
        Vector3 Normal,
        Color32 Color,
        byte Bone,
        byte SecondBone,
        float FirstBoneWeight
    );

    public Point[] Points = [];
    public int[] Triangles = [];

    /// <summary>
    /// The bones: their paths below the renderer's object, and the matrices from the space of the body to that of the
    /// bone.
    /// </summary>
    public (string Path, Matrix4x4 ToBone)[] Bones = [];

    protected internal override EngineObject CopyAsset() =>
        new Skin
        {
            Name = Name,
            Points = Points,
            Triangles = Triangles,
            Bones = Bones,
        };
}
