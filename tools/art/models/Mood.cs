namespace ArtTool.Models;

/// <summary>A facial expression, as differences from a face at rest.</summary>
/// <param name="Inner">How much higher the brows are beside the nose.</param>
/// <param name="Outer">How much higher the brows are at their outer ends.</param>
/// <param name="Lids">How much further than usual the eyes are open.</param>
/// <param name="Corners">How much higher the corners of the mouth are: above 0 it smiles.</param>
/// <param name="Raised">How much higher the brow on the viewer's left is than the other one.</param>
/// <param name="Laugh">How far the mouth is open.</param>
/// <param name="Chin">How far the chin is lifted, in degrees.</param>
/// <param name="Aslant">How far the head leans to a side, in degrees.</param>
sealed record Mood(
    float Inner,
    float Outer,
    float Lids,
    float Corners,
    float Raised = 0,
    float Laugh = 0,
    float Chin = 0,
    float Aslant = 0
);
