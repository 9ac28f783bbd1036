/*
 * Builds one random chat request from three weights: a single draw chooses a short text, a longer
 * text or a picture, and the request carries either a text or one attachment, not both.
 */
using DataMainServer.ClubService;
using DataMainServer.PrivateChat;
using Engine;

namespace Game;

/// <summary>Traffic for a club's chat, for developers.</summary>
public static class RandomClubMessageGenerator
{
    /// <param name="pictures">Addresses of uploads: no chat shows any other.</param>
    public static SendClubChatMessageReq Generate(int shortTextWeight, int longTextWeight, int pictureWeight, params string[] pictures)
    {
        var request = new SendClubChatMessageReq { Id = Guid.NewGuid().ToString() };
        // Without pictures their weight drops out. With weights 5, 3, 2 and a picture given, 0 to
        // 4 makes a short text, 5 to 7 a long one, 8 and 9 a picture.
        int drawn = SharedRandom.Range(0, shortTextWeight + longTextWeight + (pictures.Length > 0 ? pictureWeight : 0));
        if (drawn < shortTextWeight) request.Text = LoremIpsumGenerator.Generate(1, 4, 1, 1, 1);
        else if (drawn < shortTextWeight + longTextWeight || pictures.Length == 0)
            request.Text = LoremIpsumGenerator.Generate(3, 6, 2, 4, 1);
        else
        {
            string address = pictures[SharedRandom.Range(0, pictures.Length)];
            request.MediaAttachmentsJson = [new ChatMessageJsonWithUrl { Type = CustomJsonType.IMAGE, Url = address }.ToMessage()];
        }
        return request;
    }
}
