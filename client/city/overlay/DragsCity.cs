namespace Ordovan.Logic.InnerCity;

/// <summary>The signs over the city take taps. Whoever drags one moves the city below it.</summary>
public sealed class DragsCity : Component, IDragBegin, IDrag
{
    public void OnBeginDrag(PointerData e)
    {
        if (e.Button == PointerButton.Primary) MainCitySceneService.Control?.Grab(e.Position);
    }

    /// <summary>The camera follows the finger by itself.</summary>
    public void OnDrag(PointerData e) { }
}
