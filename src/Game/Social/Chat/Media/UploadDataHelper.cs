/*
 * Sends a chat picture or voice clip to the server in three steps: BeginUpload hands out a slot,
 * an HTTP PUT stores the bytes at the slot's PresignedURL, and FinalizeUpload turns the slot's
 * ObjectUID into the address passed to onDone. Pictures are first shrunk and encoded through
 * Worker.Do, while clips go in as they are. Each step starts only from the success of the one
 * before, and a failure at any step is logged and ends the chain in onFailed.
 */
using DataMainServer.DataUploadService;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

public delegate void OnUploadSuccessDelegate(string finalUrl);

/// <summary>An upload runs to its end, whatever becomes of the screen that began it; exactly one of its callbacks is called.</summary>
public interface IUploadDataHelper
{
    void UploadImage(Picture picture, OnUploadSuccessDelegate? onDone, Action? onFailed);

    void UploadVoicePrivateChat(byte[] clip, OnUploadSuccessDelegate? onDone, Action? onFailed);
}

/// <summary>Asks the server for an address, puts the bytes there, and gets the address from which others read them.</summary>
public sealed class UploadDataHelper(MainServerConnection mainServer) : IUploadDataHelper
{
    private const int MAX_IMAGE_WITH_OR_HEIGHT_PIXELS = 900, JPG_COMPRESSIONS_QUALITY = 60;

    /// <summary>In pixels. The scale is rounded first, so the longer side often ends one short of the limit.</summary>
    public static (int Width, int Height) SizeToSend(int width, int height)
    {
        // A picture within the limit keeps scale 1 and is never enlarged. For 1000 x 750 the scale
        // is 0.9 as a float, a hair below the true value, so the casts cut the products down to
        // 899 x 674.
        double scale = MathF.Min(1, MAX_IMAGE_WITH_OR_HEIGHT_PIXELS / (float)Math.Max(width, height));
        // The floor of 1 keeps very thin pictures alive: 4000 x 2 would otherwise get a height of
        // 0.
        return (Math.Max(1, (int)(scale * width)), Math.Max(1, (int)(scale * height)));
    }

    /// <summary>
    /// The picture is read inside the queued work and not disposed here, so the caller must keep it
    /// intact until that work is done.
    /// </summary>
    public void UploadImage(Picture picture, OnUploadSuccessDelegate? onDone, Action? onFailed) =>
        Worker.Do(nameof(UploadImage), () => ToJpeg(picture), jpeg =>
        {
            if (jpeg is null) onFailed?.Invoke();
            else Upload(DataType.PRIVATE_CHAT_PHOTO, jpeg, onDone, onFailed);
        });

    public void UploadVoicePrivateChat(byte[] clip, OnUploadSuccessDelegate? onDone, Action? onFailed) =>
        Upload(DataType.PRIVATE_CHAT_VOICE, clip, onDone, onFailed);

    private static byte[] ToJpeg(Picture picture)
    {
        var (width, height) = SizeToSend(picture.Image.Width, picture.Image.Height);
        if ((width, height) == (picture.Image.Width, picture.Image.Height))
            return PictureComposer.ToJpeg(picture, JPG_COMPRESSIONS_QUALITY);
        // Only the resized copy is disposed; the picture passed in stays the caller's.
        using var smaller = PictureComposer.Resize(picture, width, height);
        return PictureComposer.ToJpeg(smaller, JPG_COMPRESSIONS_QUALITY);
    }

    private void Upload(DataType kind, byte[] bytes, OnUploadSuccessDelegate? onDone, Action? onFailed)
    {
        mainServer.DataUploadService.BeginUpload(new() { DataTypeToUpload = kind }).Insistently()
            .OnComplete(Put).OnFailed(() => Fail("Failed to get presigned url."));

        void Put(BeginUploadRes slot) => RequestTo(slot).Send((response, _) =>
        {
            // No response at all counts as a failure, just like an unsuccessful status.
            if (response is { IsSuccess: true }) Finish(slot);
            else Fail("Failed to do http upload to presigned url.");
        });

        HttpRequest RequestTo(BeginUploadRes slot) => new(slot.PresignedURL ?? "") { Method = HttpMethod.Put, Body = bytes };

        // Kind and ObjectUID must match those of BeginUpload, as they tell the server which upload
        // is meant. An answer without an address still counts as success and gives onDone an empty
        // string.
        void Finish(BeginUploadRes slot) =>
            mainServer.DataUploadService.FinalizeUpload(new() { DataTypeToUpload = kind, ObjectUID = slot.ObjectUID }).Insistently()
                .OnComplete(answer =>
                {
                    LogUtil.Log("Successfully uploaded data.");
                    onDone?.Invoke(answer.FinalURL ?? "");
                })
                .OnFailed(() => Fail("Failed to finalize upload."));

        void Fail(string why)
        {
            LogUtil.LogError(why);
            onFailed?.Invoke();
        }
    }
}
