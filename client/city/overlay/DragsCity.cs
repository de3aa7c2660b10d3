namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The component that lets the player drag the city where a sign is in the way, because signs catch the input.
/// </summary>
public sealed class DragsCity : Component, IDragBegin, IDrag
{
    public void OnBeginDrag(PointerData e)
    {
        if (e.Button == PointerButton.Primary)
            MainCitySceneService.Control?.Grab(e.Position);
    }

    /// <summary>Does nothing, because the camera follows the pointer on its own.</summary>
    public void OnDrag(PointerData e) { }
}
