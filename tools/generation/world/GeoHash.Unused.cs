/*
 * Halves the ranges of longitude and latitude in turn, longitude first, and turns five halvings
 * into one character, so each further character narrows the box around the place.
 */
using System.Text;

namespace Generation;

/// <summary>
/// Not in use. The conversion of a place on the globe to a short text. The texts of places that lie close mostly begin
/// alike.
/// </summary>
public static class GeoHash
{
    const string BASE32 = "0123456789bcdefghjkmnpqrstuvwxyz";
    const double MAX_LATITUDE = 90;
    const double MAX_LONGITUDE = 180;
    const int BitsOfCharacter = 5;

    public readonly record struct Box(double MinLat, double MaxLat, double MinLng, double MaxLng)
    {
        public double Width => MaxLng - MinLng;
        public double Height => MaxLat - MinLat;
    }

    public static string Encode(double latitude, double longitude, int precision)
    {
        var text = new StringBuilder();
        (double Min, double Max) across = (-MAX_LONGITUDE, MAX_LONGITUDE);
        (double Min, double Max) up = (-MAX_LATITUDE, MAX_LATITUDE);
        // The bit count runs on across characters. As five is odd, characters hold three longitude
        // bits and three latitude bits alternately.
        for (int bit = 0, value = 0; text.Length < precision; bit++)
        {
            value = value << 1 | (bit % 2 == 0 ? Halve(ref across, longitude) : Halve(ref up, latitude));
            if (bit % BitsOfCharacter != BitsOfCharacter - 1)
                continue;
            // Latitude 10 and longitude 20 first give the bits 11000, which is 24, the letter s.
            text.Append(BASE32[value]);
            value = 0;
        }
        return text.ToString();
    }

    static int Halve(ref (double Min, double Max) range, double at)
    {
        var middle = (range.Min + range.Max) / 2;
        // A place exactly on the middle goes to the lower half, with bit 0.
        range = at > middle ? (middle, range.Max) : (range.Min, middle);
        return at > middle ? 1 : 0;
    }
}
