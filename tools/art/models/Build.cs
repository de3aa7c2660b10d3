namespace ArtTool.Models;

/// <summary>The shape of a head, and the width of the shoulders.</summary>
/// <param name="Wide">Factor on the width of the head.</param>
/// <param name="Jaw">Half the width of the jaw.</param>
/// <param name="Chin">Half the width of the chin.</param>
/// <param name="Cheeks">How full the cheeks are. Below 0 they are hollow.</param>
/// <param name="Long">How much lower than usual the chin is.</param>
/// <param name="Shoulders">Width of the shoulders; 1 is very broad.</param>
sealed record Build(float Wide, float Jaw, float Chin, float Cheeks, float Long, float Shoulders = .86f);
