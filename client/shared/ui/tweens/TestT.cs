namespace VexaEngine.UI.Extends;

/// <summary>
/// The component that restarts the tweens, sprite animations and particles below its object each time it is activated,
/// for effects that are shown repeatedly. It also activates the object's direct children.
/// </summary>
public sealed class TestT : Component
{
    readonly List<Particles> particleSysArr = [];
    readonly List<TweenBase> ncCurAniArr = [];
    readonly List<CSpriteAnimation> ncUvAniArr = [];

    protected override void WhenEnabled()
    {
        Owner.ListBelow(particleSysArr, inactiveToo: true);
        Owner.ListBelow(ncCurAniArr, inactiveToo: true);
        Owner.ListBelow(ncUvAniArr, inactiveToo: true);
        foreach (var tween in ncCurAniArr)
            tween.ToBeginning();
        foreach (var pictures in ncUvAniArr)
            pictures.ResetToBeginning();
        foreach (var particles in particleSysArr)
        {
            particles.Clear();
            particles.Play();
        }
        for (var i = 0; i < Transform.Count; i++)
            Transform[i].Owner.SetActive(true);
        particleSysArr.Clear();
        ncCurAniArr.Clear();
        ncUvAniArr.Clear();
    }
}
